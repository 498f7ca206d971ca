import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';

const AGREE = '我已阅读并同意赛事报名规则与用户协议';

for (const { who, path, call, steps, told, price } of [
  {
    who: 'player',
    path: '/events/personal-signup?tournamentId=339&categoryId=3391',
    call: '/personal-registration/submit',
    steps: ['确认报名', '确认支付 100 钻石'],
    told: '有一笔原报名请求尚未确认',
    price: 100,
  },
  {
    who: 'squad',
    path: '/events/squad-signup?tournamentId=306&categoryId=3061',
    call: '/squad/submit-registration',
    steps: ['重新报名并查看费用', '确认报名并支付'],
    told: '已支付 24 钻石。当前状态：待审核。',
    price: 24,
  },
]) {
  test(`a ${who}'s payment that the system cut short is told at the next start, and not made again`, async ({
    start,
    service,
  }) => {
    const me = service.world.people.byMobile(PLAYER)!;
    const before = me.money;
    const phone = start({ as: PLAYER, path });
    phone.killAfter(call);
    await phone.press(AGREE, ...steps);
    await expect.poll(() => me.money).toBe(before - price);

    const later = start({ kept: phone.kept, path });
    await expect.poll(later.shown).toContain(told);
    await later.comeToRest();
    expect(me.money).toBe(before - price);
  });
}
