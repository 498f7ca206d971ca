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
import { messageSocket } from '@/core/realtime/message-socket';
import { type TimelineMessage, createGiftSocketMessage } from '@/core/realtime/messages';
import { isWebAddress } from '@/ui/media/svga-player';

import { saveChatMessage } from './api';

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

export const isRemoteGiftAnimationUrl = isWebAddress;

/** Some Android clients send the path of their own downloaded copy in place of the animation's address. */
export function shouldHydrateGiftAnimation(gift: GiftMessagePayload | null): boolean {
  const url = getGiftAnimationUrl(gift);
  return !isRemoteGiftAnimationUrl(url) && url.includes('/storage/emulated/0');
}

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

/** One for each chat screen: it asks for the catalogue at most once, also when that fails. */
export function createGiftHydrator(token?: string) {
  let asked: Promise<unknown> | undefined;

  async function readCatalogue() {
    if (getCachedGiftCatalog().length === 0) {
      await (asked ??= getPrivateGiftCategories({ token }).then(cacheGiftCategories, () => {}));
    }
    return getCachedGiftCatalog();
  }

  /** What to play for a gift message, with the catalogue's animation where the sender's can't be reached. */
  return async function hydrateGiftAnimationPayload(message: GiftMessage): Promise<GiftMessagePayload | null> {
    const gift = getGiftAnimationPayload(message);
    if (!gift || !shouldHydrateGiftAnimation(gift)) return gift;
    const match = findGiftCatalogMatch(await readCatalogue(), gift);
    const svga = getGiftAnimationUrl(match);
    if (!match || !isRemoteGiftAnimationUrl(svga)) return gift;
    return { ...gift, ...match, title: gift.title || match.title, image: gift.image || match.image, svga };
  };
}

type GiftResult = Unread<'userMoney' | 'data'>;

/** The sender's balance after a payment; null where the service told none. */
export function getGiftResultMoney(result?: GiftResult | null): NumberOrText | null {
  const money = asNumberOrText(result?.userMoney ?? asRecord(result?.data)?.usermoney);
  return money === '' ? null : money;
}

type Delivery = { gift: GiftMessagePayload; sec?: number; fromid: NumberOrText; toid: NumberOrText; token?: string };

/** Posts the message of a paid gift from outside the chat. */
export async function deliverPrivateGiftMessage({ sec = 1, token, ...sending }: Delivery) {
  const message = createGiftSocketMessage({ ...sending, sec });
  messageSocket.connect().catch(() => {});
  await saveChatMessage({ message, token });
  messageSocket.emit('listMessage', message);
  return message;
}
