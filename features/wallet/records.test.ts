import { allowAccountSessionAccess } from '@/core/account/guard';
import { type SessionRecord, readSession } from '@/core/account/session';
import { api } from '@/core/api/request';

import { type CouponRequest, getCouponWallet } from './api';

jest.mock('@/core/api/request');
jest.mock('@/core/account/session');

const COUPON = {
  ...{ id: 1, use_scene: 'general', state: 'available', can_use: true, amount: 5, meet_price: 0 },
  ...{
    title: '券',
    scene_text: '通用',
    state_text: '可用',
    source_text: '签到',
    usage_text: '随意',
    amount_unit: '钻石',
  },
  ...{ begin_time: 100, end_time: 200, received_at: null },
};
const PAGE = { list: [COUPON], total: 1, page: 1, page_size: 20, has_more: false };
const SPENT = { can_use: false, amount: null, meet_price: null };
const BAD_PAGE = '优惠券列表资料不完整，请重试';
const BAD_COUPON = '优惠券信息异常，请重新加载';

const get = jest.mocked(api.get);

function outcome(data: object, request?: object) {
  get.mockResolvedValueOnce({ code: 1, data });
  return getCouponWallet(request as CouponRequest).then(
    () => 'ok',
    (error: Error) => error.message,
  );
}

beforeEach(() => {
  get.mockReset();
  allowAccountSessionAccess();
  jest.mocked(readSession).mockResolvedValue({ loginToken: 't', userId: 7 } as SessionRecord);
});

it.each([
  [{ page: 0 }, '优惠券查询条件无效'],
  [{ page: '1' }, '优惠券查询条件无效'],
  [{ scene: 'unknown' }, '优惠券查询条件无效'],
  [{ expectedUserId: 8 }, '登录账号已变化，请重新进入'],
])('sends nothing for %j', async (request, text) => {
  expect(await outcome(PAGE, request)).toBe(text);
  expect(get).not.toHaveBeenCalled();
});

it('drops the reply for an earlier account', async () => {
  get.mockImplementationOnce(async () => {
    allowAccountSessionAccess();
    return { code: 1, data: PAGE };
  });
  await expect(getCouponWallet({ expectedUserId: '7' })).rejects.toThrow('登录状态已变化，请重新进入');
});

it.each([
  [{ list: [], total: 0 }, 'ok'],
  [{ page: '1' }, BAD_PAGE],
  [{ page_size: 51 }, BAD_PAGE],
  [{ total: 0 }, BAD_PAGE],
  [{ has_more: 0 }, BAD_PAGE],
  [{ list: [COUPON, COUPON], total: 2, page_size: 1 }, BAD_PAGE],
  [{ list: [null] }, BAD_COUPON],
  [{ list: [COUPON, COUPON], total: 2 }, '优惠券列表重复，请重新加载'],
])('judges a page with %j', async (change, text) => {
  expect(await outcome({ ...PAGE, ...change })).toBe(text);
});

it.each([
  [{ begin_time: null }, {}, 'ok'],
  [{ ...SPENT, state: 'pending', use_scene: 'unknown' }, { status: 'unavailable' }, 'ok'],
  [{ ...SPENT, state: 'pending' }, {}, BAD_COUPON],
  [{ ...SPENT, state: 'used' }, { status: 'unavailable' }, BAD_COUPON],
  [{ state: 'used' }, { status: 'all' }, BAD_COUPON],
  [{}, { scene: 'tournament_registration' }, BAD_COUPON],
  [{ amount: 0 }, {}, BAD_COUPON],
  [{ amount: '5' }, {}, BAD_COUPON],
  [{ meet_price: null }, {}, BAD_COUPON],
  [{ use_scene: 'unknown' }, {}, BAD_COUPON],
  [{ end_time: 100 }, {}, BAD_COUPON],
  [{ source_text: ' ' }, {}, BAD_COUPON],
  [{ received_at: undefined }, {}, BAD_COUPON],
])('judges a coupon with %j under %j', async (change, request, text) => {
  expect(await outcome({ ...PAGE, list: [{ ...COUPON, ...change }] }, request)).toBe(text);
});
