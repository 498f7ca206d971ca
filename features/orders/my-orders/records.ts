import {
  asId,
  asNumber,
  asNumberOrText,
  asRecord,
  asText,
  firstText,
  listOf,
  orNull,
  recordOf,
} from '@/core/api/readers';

/** Null and "" are 0. What is missing or no number matches no state, so that it offers no action. */
function asState(value: unknown): number {
  if (value === null) return 0;
  return typeof value === 'number' || typeof value === 'string' ? Number(value) : Number.NaN;
}

const readParty = recordOf({ id: asId, avatar: firstText, nickname: asText });
export type OrderParty = ReturnType<typeof readParty>;

export const readGameOrder = recordOf({
  id: asNumberOrText,
  status: asState,
  is_tui: asState,
  p_time: asState,
  sell_id: asId,
  game_id: asText,
  game_title: asText,
  game_image: firstText,
  price: asText,
  danwei: asText,
  num: asText,
  totalprice: asText,
  shouprice: asText,
  hongbao_money: (value) => (asNumber(value) > 0 ? asText(value) : ''),
  remark: asText,
  create_time: asText,
  sellInfo: orNull(readParty),
  userInfo: orNull(readParty),
});
export type GameOrder = ReturnType<typeof readGameOrder>;

const readCurrencies = recordOf({ site_moneyname: asText, gift_tixian_name: asText });
export type Currencies = ReturnType<typeof readCurrencies>;

/** The global configuration wins over the one that comes with the orders. */
export function readOrderPage(page: unknown, appConfig: unknown) {
  const { data, configInfo } = asRecord(page) ?? {};
  return {
    orders: listOf(readGameOrder)(data),
    currencies: readCurrencies({ ...asRecord(configInfo), ...asRecord(appConfig) }),
  };
}
