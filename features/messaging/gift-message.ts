import { type NumberOrText, parseJson } from '@/core/api/envelope';
import {
  type Fields,
  type Unread,
  asNumberOrNull,
  asNumberOrText,
  asRecord,
  asText,
  firstText,
} from '@/core/api/readers';
import { type CatalogueGift, cacheGiftCategories, getCachedGiftCatalog } from '@/core/commerce/gift-catalogue';
import { getPrivateGiftCategories } from '@/core/commerce/gifts';
import type { TimelineMessage } from '@/core/realtime/messages';

/**
 * The gift inside a message: the catalogue's record, with the quantity in `num` and in front of `title`.
 * Another user's client wrote it, so any field may be anything.
 */
export type GiftMessagePayload = Fields;

type GiftMessage = Pick<TimelineMessage, 'gift' | 'content' | 'data'>;

export function parseGiftMessagePayload({ gift, content, data }: GiftMessage): GiftMessagePayload | null {
  const record = asRecord(gift) ?? asRecord(content) ?? asRecord(data);
  if (record) return record;
  const text = firstText(gift, content, data);
  // As it is first: turning the quotes of real JSON would break it at an apostrophe.
  return asRecord(parseJson(text) ?? parseJson(text.replaceAll("'", '"')));
}

export const getGiftMessageImage = (message: GiftMessage): string => firstText(parseGiftMessagePayload(message)?.image);

export const getGiftMessageTitle = (message: GiftMessage): string => firstText(parseGiftMessagePayload(message)?.title);

/** The gift, if it has anything to show. */
export function getGiftAnimationPayload(message: GiftMessage): GiftMessagePayload | null {
  const gift = parseGiftMessagePayload(message);
  return firstText(gift?.svga, gift?.image) ? gift : null;
}

export const getGiftAnimationUrl = (gift?: { svga?: unknown } | null): string => firstText(gift?.svga);

export const stripGiftQuantityPrefix = (title: unknown): string =>
  asText(title)
    .replace(/^\d+个/, '')
    .trim();

export function findGiftCatalogMatch(catalog: CatalogueGift[], gift: GiftMessagePayload): CatalogueGift | undefined {
  const id = asNumberOrNull(gift.id);
  const title = stripGiftQuantityPrefix(gift.title);
  return catalog.find(
    (known) =>
      (id !== null && id === asNumberOrNull(known.id)) ||
      (title !== '' && title === stripGiftQuantityPrefix(known.title)),
  );
}

/** One for each chat: it asks for the whole catalogue at most once, also when that fails. */
export function createGiftHydrator() {
  let asked: Promise<unknown> | undefined;
  const readCatalogue = () => (asked ??= getPrivateGiftCategories().then(cacheGiftCategories, () => {}));

  /**
   * What to play for a gift message. Only the catalogue's own animations are played: the message is another user's word,
   * and a file of that user's choice could fill the phone's memory. An unknown gift shows its picture.
   */
  return async function hydrateGiftAnimationPayload(message: GiftMessage): Promise<GiftMessagePayload | null> {
    const gift = getGiftAnimationPayload(message);
    if (!gift) return null;
    const find = () => findGiftCatalogMatch(getCachedGiftCatalog(), gift);
    const match = find() ?? (await readCatalogue().then(find));
    return { ...gift, image: firstText(match?.image, gift.image), svga: getGiftAnimationUrl(match) };
  };
}

type GiftResult = Unread<'userMoney' | 'data'>;

/** The sender's balance after a payment; null where the service told none. */
export function getGiftResultMoney(result?: GiftResult | null): NumberOrText | null {
  const money = asNumberOrText(result?.userMoney ?? asRecord(result?.data)?.usermoney);
  return money === '' ? null : money;
}
