import { normalizeProfileData, readGoodsItem, readProgress, readReceivedGift } from './records';

test.each([
  [
    { is_follow: '1', sex: '2', vip: 1 },
    { followed: true, isFemale: true, vip: 'VIP', isOnline: null },
  ],
  [{ tags: '甲，乙、丙| 丁,戊' }, { tags: ['甲', '乙', '丙', '丁'] }],
  [
    { shengao: 0, fansi: 0, zhan: '' },
    { personalFields: [{ value: '0cm' }], counts: [{ label: '粉丝', value: '0' }] },
  ],
  [{ nickname: '里' }, { nickname: '里', giftCount: '3' }],
])('a profile of %j', (userinfo, profile) => {
  expect(normalizeProfileData({ nickname: '外', giftCount: 3, userinfo })).toMatchObject(profile);
});

test('a service is paused by any mark but 0', () => {
  const paused = [undefined, '', '0', 1, '2'].map((zanting) => readGoodsItem({ zanting }).isPaused);
  expect(paused).toEqual([false, false, false, true, true]);
});

test('a gift without a count was received once', () => {
  expect([null, 0].map((gift_num) => readReceivedGift({ gift_num }).count)).toEqual(['1', '0']);
});

test('a queue without its list is empty', () => {
  expect(readProgress({ serving_count: 0, list: {} })).toMatchObject({ serving_count: '0', list: [] });
});
