import { text, whole } from '../frame/calls.ts';
import type { Coupon } from '../registration/coupons.ts';
import type { Calls, World } from '../world.ts';

const LARGEST_PAGE = 50;

const STATE_TEXTS = {
  available: '可使用',
  used: '已使用',
  pending: '未生效',
  expired: '已过期',
  revoked: '已收回',
  disabled: '已停用',
  invalid: '信息异常',
};

const SCENE_TEXTS = {
  general: { scene_text: '通用券', usage_text: '预约陪玩时自动抵扣，每单限用一张，不找零；退款后退回。' },
  tournament_registration: {
    scene_text: '赛事报名券',
    usage_text: '报名收费赛事时自动抵扣本人的报名费，每次限用一张；报名退款后退回。',
  },
};

function stateAt(now: number, { state, validity }: Coupon) {
  if (state !== 'available') return state;
  if (now < validity.from) return 'pending';
  return now < validity.to ? 'available' : 'expired';
}

function recordAt(now: number, coupon: Coupon) {
  const state = stateAt(now, coupon);
  return {
    id: coupon.id,
    use_scene: coupon.scene,
    state,
    can_use: state === 'available',
    title: coupon.title,
    ...SCENE_TEXTS[coupon.scene],
    state_text: STATE_TEXTS[state],
    source_text: coupon.source,
    amount_unit: '钻石',
    amount: state === 'invalid' ? null : coupon.amount,
    meet_price: state === 'invalid' ? null : coupon.leastFee,
    begin_time: coupon.validity.from,
    end_time: coupon.validity.to,
    received_at: coupon.receivedAt,
  };
}

const statusOf = (state: string) => (state === 'available' || state === 'used' ? state : 'unavailable');

export function couponCalls({ signedIn }: Calls, { clock, coupons }: World) {
  signedIn.get('/api/v3/user-coupon/index', (asked, me) => {
    const isAsked = (filter: unknown, value: string) => ['', 'all', value].includes(text(filter));
    const all = coupons
      .of(me)
      .toSorted((one, other) => other.receivedAt - one.receivedAt)
      .map((coupon) => recordAt(clock.now(), coupon))
      .filter(({ use_scene, state }) => isAsked(asked.scene, use_scene) && isAsked(asked.status, statusOf(state)));
    const page = Math.max(whole(asked.page, 1), 1);
    const size = Math.min(Math.max(whole(asked.page_size, 20), 1), LARGEST_PAGE);
    const list = all.slice((page - 1) * size, page * size);
    return { list, total: all.length, page, page_size: size, has_more: page * size < all.length };
  });
}
