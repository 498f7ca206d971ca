// Every screen of the production bundle, each in an app that its link has started.
import { addressesByArea } from '../addresses.ts';
import { expect, test } from '../phone/phone.ts';

for (const { area, addresses } of addressesByArea) {
  for (const { path, as } of addresses) {
    test(`${area}: a phone opens ${path} for ${as}`, { tag: '@screens' }, async ({ start }) => {
      const phone = start({ as, path });
      await phone.comeToRest();
      expect(phone.shown()).toMatch(/./);
      expect(phone.shown()).not.toMatch(/^(页面出错了|登录后查看)$/m);
      // A link that leads nowhere opens what the app's icon opens.
      if (!['/', '/home'].includes(path)) expect(phone.shown()).not.toMatch(/^(开屏广告|打开玩家搜索)$/m);
    });
  }
}
