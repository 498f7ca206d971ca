import { type Calls, Refusal, text } from '../calls.ts';
import type { Settings } from '../people.ts';

const isSetting = (type: string, settings: Settings): type is keyof Settings => Object.hasOwn(settings, type);

export function settingsCalls({ signedIn }: Calls) {
  signedIn.post('/api/user/setindex', (_, me) => ({
    mobile: me.mobile,
    app_openid: '',
    ...me.settings,
    news: [
      { id: 27, title: '用户协议' },
      { id: 31, title: '隐私政策' },
    ],
    regtype: 0,
  }));

  signedIn.post('/api/user/set_passmore', ({ type, key, zhi, password, password_confirm }, me) => {
    const setting = text(type);
    if (setting === 'password') {
      if (text(zhi).length < 6) throw new Refusal('密码至少 6 位');
      me.password = text(zhi);
      return {};
    }
    if (!isSetting(setting, me.settings)) throw new Refusal('没有这个设置');
    const on = text(key) === '1';
    if (setting === 'is_qsn') {
      if (!text(password)) throw new Refusal('请输入密码');
      if (on && text(password) !== text(password_confirm)) throw new Refusal('两次输入的密码不一致');
    }
    me.settings[setting] = on ? 1 : 0;
    return {};
  });
}
