import { onAccountChange } from '@/core/account/account-change';
import { isObject } from '@/core/api/envelope';
import { readList } from '@/core/api/lists';
import { asText } from '@/core/api/readers';
import type { HomeIndexData } from '@/core/home/calls';

export type CatalogueGift = {
  id?: unknown;
  title: string;
  image: string;
  /** The address of the animation. */
  svga: string;
  [field: string]: unknown;
};

/** Every gift seen in this run, in the order of its first sight. */
let GiftCatalogCache: CatalogueGift[] = [];

function toGift(record: Record<string, unknown>): CatalogueGift {
  const { title, image, svga } = record;
  return { ...record, title: asText(title), image: asText(image), svga: asText(svga) };
}

const keyOf = ({ id, title, svga }: CatalogueGift) => String(id ?? (title || svga));

/** A category's gifts; whatever holds none is a gift itself. */
function giftsOf(entry: unknown): unknown[] {
  const gifts = readList(entry);
  return gifts.length ? gifts : [entry];
}

export function cacheGiftCategories(categories: unknown): CatalogueGift[] {
  const gifts = readList(categories).flatMap(giftsOf).filter(isObject).map(toGift);
  const byKey = new Map(GiftCatalogCache.map((gift) => [keyOf(gift), gift]));
  for (const gift of gifts) {
    if (gift.id || gift.title || gift.svga) byKey.set(keyOf(gift), { ...byKey.get(keyOf(gift)), ...gift });
  }
  GiftCatalogCache = [...byKey.values()];
  return GiftCatalogCache;
}

export const cacheHomeGiftCatalog = (homeData?: HomeIndexData) => cacheGiftCategories(homeData?.gift_svga);

export const getCachedGiftCatalog = () => GiftCatalogCache;

export const resetGiftCatalogCache = () => {
  GiftCatalogCache = [];
};

// Among them are those of the account's own bag.
onAccountChange(resetGiftCatalogCache);
