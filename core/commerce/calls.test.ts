import { request } from '@/core/api/request';
import { getGameUserList } from '@/core/home/calls';

import { getPrivateGiftCategories, normalizeGiftItem, sendPrivateGift } from './gifts';
import { createIphonePayOrder, createWechatPayOrder, getWechatApiTicket, normalizeRechargePlans } from './payments';

jest.mock('@/core/api/request', () => ({ request: jest.fn() }));

const service = jest.mocked(request);
const answer = (data: unknown, code = 1, msg = 'ok') => service.mockResolvedValueOnce({ code, msg, data });

beforeEach(() => {
  service.mockReset();
});

it('lays the query over the defaults of the companion list, and reads numbers sent as text', async () => {
  answer({ data: [{ id: 1 }], total: '21', last_page: '3' });
  const page = { list: [{ id: 1 }], total: 21, per_page: 0, last_page: 3 };
  expect(await getGameUserList({ tagsindex: 0 })).toEqual(page);
  expect(service.mock.lastCall?.[1]?.body).toEqual({ city_id: 0, currenttiezi: 0, tagsindex: 0, page: 1 });
});

it.each([
  [{}, { unlocked: true, canSend: true, nobilityName: '' }],
  [{ can_send: '0' }, { unlocked: false, canSend: false }],
  [
    { unlocked: true, can_send: 0 },
    { unlocked: true, canSend: false },
  ],
  [{ unlocked: 'False' }, { unlocked: false, canSend: false }],
  [{ nobility_level: 3 }, { nobilityMinLevel: 3, nobilityName: '子爵' }],
  [{ noble_level: '9' }, { nobilityMinLevel: 9, nobilityName: '' }],
  [
    { nobility_min_level: 1, noble_name: ' 勇士 ' },
    { nobilityMinLevel: 1, nobilityName: '勇士' },
  ],
])('reads who may send the gift %j', (record, expected) => {
  expect(normalizeGiftItem({ id: 1, ...record })).toMatchObject(expected);
});

it('keeps only categories with gifts that can be named to the service', async () => {
  answer([
    { id: 1, data: [{ title: '无' }] },
    { id: 2, data: { data: [{ id: 7, money: '5' }, { id: 0 }] } },
  ]);
  const categories = await getPrivateGiftCategories();
  expect(categories).toMatchObject([{ id: 2, data: [{ id: 7, money: 5 }] }]);
  expect(categories[0]?.data).toHaveLength(1);
});

it('sends a gift of the bag from the bag, and a locked one not at all', async () => {
  const locked = normalizeGiftItem({ id: 1, can_send: 0 });
  await expect(sendPrivateGift({ userId: 2, gift: locked, num: 1 })).rejects.toThrow('需要对应贵族后才能赠送');
  expect(service).not.toHaveBeenCalled();

  answer({ usermoney: 80 });
  const ofBag = normalizeGiftItem({ id: 1, type: '666' });
  expect(await sendPrivateGift({ userId: 2, gift: ofBag, num: 3 })).toMatchObject({ userMoney: 80 });
  expect(service.mock.lastCall?.[0]).toBe('/api/gift/giftfouser_bag');
});

it('offers only tiers that have a price, diamonds and a store product', () => {
  const tier = { id: 0, money: '6', xuni_money: '60', song_money: -5, apple_product_id: ' d60 ' };
  const plan = { id: '0', price: 6, diamonds: 60, bonus: 0, appleProductId: 'd60' };
  const broken = [null, { id: null }, { money: 0 }, { xuni_money: 'x' }, { apple_product_id: '  ' }];
  const brokenTiers = broken.map((fields) => fields && { ...tier, ...fields });
  const withBonus = { ...tier, song_money: '6' };
  const plans = normalizeRechargePlans([tier, ...brokenTiers, withBonus]);
  expect(plans).toEqual([plan, { ...plan, bonus: 6 }]);
  expect(normalizeRechargePlans({ data: [tier] })).toEqual([]);
});

it.each([
  ['a signature with code 1', {}, 1, () => getWechatApiTicket({ url: 'u' }), '签名失败'],
  ['a refused payment', {}, 0, () => createWechatPayOrder({ id: '1' }), '签名失败'],
  ['payment without parameters', null, 1, () => createWechatPayOrder({ id: '1' }), '微信支付参数缺失'],
  ['half an order', { apple_product_id: 'a' }, 1, () => createIphonePayOrder({ id: '1' }), '苹果订单Token缺失'],
])('refuses %s', async (_, data, code, call, text) => {
  answer(data, code, '签名失败');
  await expect(call()).rejects.toThrow(text);
});
