import { isObject } from '@/core/api/envelope';
import { asNumber, asRecord, asRecords, getText } from '@/core/api/readers';

/** Diamonds for one unit of a service. */
export type ServicePrice<Price = string> = { unit: string; price: Price };

export type OrderDetailTab = { id: string; label: string; image?: string; active: boolean };

type SettlementDetailRow = { label: string; value: string };

/** A list may arrive as an object keyed by numbers. */
function valuesInKeyOrder(list: unknown): unknown[] {
  if (!isObject(list)) return [];
  return Object.keys(list)
    .sort((one, other) => asNumber(one) - asNumber(other))
    .map((key) => list[key]);
}

function readPrice(entry: unknown): ServicePrice {
  const { body, zhi } = asRecord(entry) ?? {};
  return { unit: getText(body), price: getText(zhi) };
}

/** The prices that can be paid, from a list of entries or from a record that holds one. */
export function normalizeServicePriceList(source: unknown): ServicePrice[] {
  const { money_list, list } = asRecord(source) ?? {};
  const entries = [money_list, list].find(Array.isArray) ?? [money_list, list].find(isObject) ?? source;
  return valuesInKeyOrder(entries)
    .map(readPrice)
    .filter(({ unit, price }) => unit !== '' && asNumber(price) > 0);
}

/** The price list's prices, else those that the service itself carries. */
export function normalizeSettlementPrices(service: unknown, priceList: unknown): ServicePrice<number>[] {
  const listed = normalizeServicePriceList(priceList);
  const prices = listed.length > 0 ? listed : normalizeServicePriceList(asRecord(service)?.money_list);
  return prices.map(({ unit, price }) => ({ unit, price: Number(price) }));
}

/** The first entry is the default; a later one never stands in for it. */
export function getDefaultServicePrice(moneyList: unknown): ServicePrice | null {
  const first = readPrice(valuesInKeyOrder(moneyList)[0]);
  return first.unit && first.price ? first : null;
}

export function normalizeOrderDetailTabs(games: unknown, selectedId?: unknown): OrderDetailTab[] {
  const tabs = asRecords(games)
    .map(({ id, name, game_image }) => {
      const image = getText(game_image);
      return { id: getText(id), label: getText(name), ...(image && { image }) };
    })
    .filter(({ id, label }) => id && label);
  const chosen = tabs.find(({ id }) => id === getText(selectedId)) ?? tabs[0];
  return tabs.map((tab) => ({ ...tab, active: tab === chosen }));
}

/** A game that the companion doesn't play gives way to the first that they do. */
export const getSelectedServiceTabId = (games: unknown, gameId?: unknown): string =>
  normalizeOrderDetailTabs(games, gameId).find(({ active }) => active)?.id ?? getText(gameId);

/** From `[label, value]` pairs, those that have both. */
export function normalizeSettlementDetailRows(pairs: unknown): SettlementDetailRow[] {
  if (!Array.isArray(pairs)) return [];
  return pairs
    .filter(Array.isArray)
    .map(([label, value]) => ({ label: getText(label), value: getText(value) }))
    .filter(({ label, value }) => label && value);
}
