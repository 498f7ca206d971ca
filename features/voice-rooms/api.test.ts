/*
 * Runs the voice room calls against a fake fetch and checks both ends: the JSON bodies that go out
 * and the values read from the replies. The session is mocked and answer() sets the reply; the
 * code between the exported functions and fetch is the real one. Calling answer() again within a
 * test replaces the reply for the calls that follow.
 */
import { getSessionToken } from '@/core/account/session';

import {
  type VoiceRoomGiftSendRequest,
  getVoiceRoomGiftCatalog,
  getVoiceRoomGiftTotals,
  getVoiceRoomList,
  getVoiceRoomTrtcToken,
  sendVoiceRoomGift,
  startVoiceRoom,
} from './api';

jest.mock('@/core/account/session');

/** Returns the bodies that were sent. */
function answer(data: unknown) {
  // Filled as requests come in, so a test can take the array before it sends; if it stays empty,
  // nothing was sent.
  const bodies: unknown[] = [];
  jest.mocked(getSessionToken).mockResolvedValue('stored');
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (_, init) => {
    bodies.push(JSON.parse(init?.body as string));
    return new Response(JSON.stringify({ code: 200, data }));
  });
  return bodies;
}

// A reply without page numbers counts as the page asked for, 2, and as the last one. A page named
// in the reply outranks it: 3 leads to 4.
test.each([
  [[{ id: 7 }], false, 3],
  [{ data: [{ id: 7 }] }, false, 3],
  [{ data: [{ id: 7 }], last_page: '3' }, true, 3],
  [{ data: [{ id: 7 }], current_page: 3, last_page: 3 }, false, 4],
])('page 2 of the rooms, answered with %j', async (reply, hasMore, nextPage) => {
  answer(reply);
  expect(await getVoiceRoomList({ page: 2 })).toMatchObject({ items: [{ id: '7' }], hasMore, nextPage });
});

test('a start names its room only if it has one, and falls back on it', async () => {
  // The reply carries no room id, so the 5 in the result can only come from the request.
  const bodies = answer({ open: '1' });
  await startVoiceRoom();
  expect(await startVoiceRoom({ roomId: 5 })).toEqual({ state: 'approved', roomId: 5, open: true });
  expect(bodies).toEqual([{}, { room_id: 5 }]);
});

// Each flaw is laid over credentials that have just been accepted, so the refusal is due to that
// one field. Room 6 fails because 5 was asked for.
test.each([{ room_id: 6 }, { sdk_app_id: 0 }, { sdk_app_id: 'x' }, { user_id: null }, { user_sig: ' ' }])(
  'credentials with %j are refused',
  async (flaw) => {
    const sound = { sdk_app_id: '1', user_id: 'user_1', user_sig: 'sig', room_id: '5' };
    answer(sound);
    await getVoiceRoomTrtcToken({ roomId: 5 });
    answer({ ...sound, ...flaw });
    await expect(getVoiceRoomTrtcToken({ roomId: 5 })).rejects.toThrow('语音凭证格式错误');
  },
);

test('gift totals leave out what belongs to nobody or is no amount', async () => {
  // User 3 comes twice, once with spaces, and ends with 9, not with the sum of 13. Null counts as
  // 0, while -1 and x drop their row.
  const rows = [
    ['', 5],
    [1, -1],
    [2, 'x'],
    [3, 4],
    [' 3 ', '9'],
    [4, null],
  ];
  answer({ items: rows.map(([uid, received_gift_value]) => ({ uid, received_gift_value })) });
  expect(await getVoiceRoomGiftTotals({ roomId: 5 })).toEqual({ 3: 9, 4: 0 });
});

describe('the catalogue', () => {
  // Gift 3, whose level is no number, ends up in neither list, and the blank id is dropped. Gift 2
  // counts as noble only while the noble category itself is empty.
  const data = [{ id: 1 }, { id: 2, noble_level: 3 }, { id: 3, nobility_min_level: 'abc' }, { id: ' ' }];
  const bag = {
    name: '背包',
    data: [
      { id: 8, num: 0 },
      { id: 9, num: '2' },
    ],
  };

  test.each([
    ['without noble gifts of its own', [{ name: '礼物', data }, { key: 'noble', data: [] }, bag], ['2']],
    [
      'with them',
      [{ name: '礼物', data: [] }, { key: 'normal', data }, { key: 'noble', data: [{ id: 5 }] }, bag],
      ['5'],
    ],
  ])('is split %s', async (_, categories, noble) => {
    answer(categories);
    expect(await getVoiceRoomGiftCatalog()).toMatchObject({
      gifts: [{ id: '1', source: 'wallet' }],
      nobleGifts: noble.map((id) => ({ id })),
      bagGifts: [{ id: '9', source: 'bag' }],
    });
  });
});

describe('a gift', () => {
  type Sending = Omit<VoiceRoomGiftSendRequest, 'roomId'>;

  // 7, '7' and ' 7 ' are one receiver. In the second row 7 is given both ways and goes out once,
  // in the list's order.
  test.each<[Sending, object]>([
    [
      { giftId: 1, receiverUid: 7, receiverUids: ['7', ' 7 '] },
      { gift_id: 1, receiver_uid: '7' },
    ],
    [
      { giftSource: 'bag', giftId: 1, giftBagId: 2, receiverUid: '7', receiverUids: ['9', '7'] },
      { gift_source: 'bag', gift_bag_id: 2, receiver_uids: ['9', '7'] },
    ],
  ])('is sent from %j', async (sending, fields) => {
    const bodies = answer({});
    expect(await sendVoiceRoomGift({ roomId: 5, ...sending })).toEqual({ user_money: null });
    expect(bodies).toEqual([{ scene: 'voice_room', room_id: 5, quantity: 1, ...fields }]);
  });

  // The first row lacks a gift as well, but the receiver is checked first. The last has a bag id
  // without the bag source, so it counts as a wallet gift with no giftId.
  test.each<[Sending, string]>([
    [{ receiverUids: [' '] }, '收礼人信息缺失'],
    [{ receiverUid: 7, giftSource: 'bag', giftId: 1 }, '背包礼物信息缺失'],
    [{ receiverUid: 7, giftBagId: 2 }, '礼物信息缺失'],
  ])('is not sent from %j', async (sending, message) => {
    const bodies = answer({});
    await expect(sendVoiceRoomGift({ roomId: 5, ...sending })).rejects.toMatchObject({ message });
    expect(bodies).toEqual([]);
  });
});
