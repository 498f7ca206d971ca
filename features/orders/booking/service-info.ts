import { asNumber, asRecord, asRecords, getText, listOf, recordOf } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

import { getGamePriceList, getGameServiceInfo } from '../api';
import {
  getSelectedServiceTabId,
  normalizeOrderDetailTabs,
  normalizeServicePriceList,
  normalizeSettlementPrices,
} from '../service-prices';

/** A choice that the companion never made is stored as its prompt. */
const getSelectableText = (value: unknown) => (getText(value) === '请选择' ? '' : getText(value));

const joined = (field: string) => (list: unknown) =>
  asRecords(list)
    .map((entry) => getText(entry[field]))
    .filter(Boolean)
    .join('  ');

const readPhotos = (list: unknown) =>
  asRecords(list)
    .map(({ image }) => getText(image))
    .filter(Boolean);

/** Those that the service page shows; the album has them all. */
const readPhotoList = (list: unknown) => readPhotos(list).slice(0, 4);

const readReviewList = listOf(
  recordOf({ avatar: getText, nickname: getText, date: getText, p_content: getText, dafen: getText }),
);
export type Review = ReturnType<typeof readReviewList>[number];

const readInfo = recordOf({
  pic: readPhotoList,
  order: readReviewList,
  ping_num: getText,
  order_num: getText,
  avatar: getText,
  nickname: getText,
  caifuzhi: getText,
  meilizhi: getText,
  dafen: getText,
  game_title: getText,
  game_image: getText,
  bg_img: getText,
  voc: getText,
  vocsen: getText,
  jineng: getSelectableText,
  daqu: getSelectableText,
  weizhi: getSelectableText,
  leixing: getSelectableText,
  dec: getText,
  tags_ids: Boolean,
  label: joined('title'),
  newTag: joined('name'),
  gonggao: getText,
  site_moneyname: getText,
  /** 1 is given in person. */
  type: asNumber,
  lufei: asNumber,
  /** Goes back with the order as it came. */
  juli: (value): unknown => value || 0,
  my_money: getText,
  order_keys: getText,
});

/** Some replies wrap the record once more. */
const unwrap = (reply: unknown) => asRecord(asRecord(reply)?.data) ?? asRecord(reply) ?? {};

export const askPhotos = async (gameId: string) => readPhotos(unwrap(await getGameServiceInfo({ gameId })).pic);

async function askOne(id: string) {
  const [reply, priceList] = await Promise.all([
    getGameServiceInfo({ gameId: id }),
    getGamePriceList({ gameId: id }).catch(() => null),
  ]);
  const record = unwrap(reply);
  const listed = normalizeServicePriceList(priceList);
  return {
    ...readInfo(record),
    id,
    /** As the service wrote them, and as numbers. */
    priceTexts: listed.length > 0 ? listed : normalizeServicePriceList(record.money_list),
    prices: normalizeSettlementPrices(record, priceList),
    // No other game's name may stand over this one's prices.
    tabs: normalizeOrderDetailTabs(record.meumlist).map((tab) => ({ ...tab, active: tab.id === id })),
    offeredId: getSelectedServiceTabId(record.meumlist, id),
  };
}

/** A service with its id and its prices: held as one, so that none is ever ordered at another's price. */
export type GameServiceInfo = Awaited<ReturnType<typeof askOne>>;

/** One that is not among the companion's games gives way to the first that is, but only once. */
export async function askService(id: string, { maySwitch = true } = {}): Promise<GameServiceInfo> {
  if (!id) throw new Refusal('服务不存在');
  const service = await askOne(id);
  return maySwitch && service.offeredId !== id ? askOne(service.offeredId) : service;
}
