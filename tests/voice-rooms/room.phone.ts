import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';

test('the back key closes the emoji panel before it offers the ways out', async ({ start }) => {
  const phone = start({ as: PLAYER, path: '/voice-room?id=103' });
  await phone.press('聊一聊', '打开表情包');
  await expect.poll(phone.shown).toContain('发送表情');
  phone.back();
  await phone.comeToRest();
  expect(phone.shown()).not.toMatch(/发送表情|离开房间/);
  phone.back();
  await expect.poll(phone.shown).toContain('离开房间');
});

test('the second touch of a double tap undoes nothing, and answers nobody unread', async ({ start, service }) => {
  const { people, voiceRooms } = service.world;
  const room = voiceRooms.find(101);
  const phone = start({ as: PLAYER, path: '/voice-room?id=101', slowness: 5 });
  /** As soon as the first touch has done its work. */
  const touchAgain = async (news: string, label: string) => {
    await expect.poll(phone.shown, { intervals: [10] }).toContain(news);
    phone.touch(label);
    await phone.comeToRest();
  };
  await phone.press('陪玩 一颗薄荷糖', '禁言');
  await touchAgain('解除禁言', '解除禁言');
  expect(room.muted.has(people.named('一颗薄荷糖'))).toBe(true);

  await phone.press('关闭用户资料', '打开排麦列表，当前3人排麦', '拒绝队首上麦申请');
  await touchAgain('当前2人排麦', '拒绝队首上麦申请');
  expect(room.queue).toHaveLength(2);
});
