import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';
import { chatWith, strangers } from './chat.ts';

for (const { name, call, look, told, messages } of [
  { name: 'payment', call: '/giftfouser', look: ['赠送礼物'], told: '礼物“1个玫瑰”可能已经送出', messages: 0 },
  { name: 'message', call: '/chat/messages', look: [], told: '已送出', messages: 1 },
]) {
  test(`a gift whose ${name} the system cut short is neither paid nor told of twice`, async ({ start, service }) => {
    const { me, peer } = strangers(service.world);
    const before = me.money;
    const chat = service.world.chats.between(me, peer);
    const phone = start({ as: PLAYER, path: chatWith(peer) });
    phone.killAfter(call);
    await phone.press('赠送礼物', '赠送', '确定送出');
    await expect.poll(() => [me.money, chat.messages.length]).toEqual([before - 1, messages]);

    const later = start({ kept: phone.kept, path: chatWith(peer) });
    await later.press(...look);
    await expect.poll(later.shown).toContain(told);
    await later.comeToRest();
    expect([me.money, chat.messages.length]).toEqual([before - 1, messages]);
  });
}
