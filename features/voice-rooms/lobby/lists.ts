/*
 * Turns the service's rows of companions into the items the cards draw, one page at a time, and
 * searches the loaded rooms by text. Values the rows leave unclear become null, so that the cards
 * can leave them out instead of showing something wrong.
 */
import { readText } from '@/core/api/envelope';
import { type Fields, asNumberOrNull, asRecords, asText } from '@/core/api/readers';
import { type CompanionListQuery, getGameUserList } from '@/core/home/calls';
import { readCompanionCard } from '@/features/companions/card-model';

import type { VoiceRoomListItem, VoiceRoomPage } from '../replies';

/**
 * Only the game, the page and the trimmed search vary; the other fields are sent with fixed
 * values.
 */
const buildEntertainmentCompanionParams = (xiaolei: string, page: number, search: string): CompanionListQuery => ({
  city_id: 0,
  currenttiezi: 0,
  latitude: '',
  longitude: '',
  page,
  paixutitle: '',
  searchKey: search.trim(),
  sextitle: '',
  tagsindex: 0,
  tesetitle: '',
  xiaolei,
});

/**
 * `includes` converts nothing, so number, text and boolean forms each need an entry.
 */
const ONLINE: unknown[] = [1, '1', true];
const OFFLINE: unknown[] = [0, '0', false];

/**
 * The fields after the spread win over fields of the same name from the shared card reader. An
 * `is_online` of 2 is in neither list and gives null; an order count of -1 gives null too, while 0
 * stays 0.
 */
function readCompanion(row: Fields, position: number) {
  const orders = asNumberOrNull(row.order_num);
  return {
    ...readCompanionCard(row, position),
    /** Null where the service doesn't say. */
    online: ONLINE.includes(row.is_online) || (OFFLINE.includes(row.is_online) ? false : null),
    sex: asText(row.sex),
    gameImage: readText(row.game_image),
    skill: readText(row.jineng),
    orderCount: orders !== null && orders >= 0 ? orders : null,
  };
}
export type EntertainmentCompanion = ReturnType<typeof readCompanion>;

/**
 * `position` counts within the rows passed in, so it starts again at 0 for each page.
 */
export const normalizeEntertainmentCompanions = (rows: unknown) => asRecords(rows).map(readCompanion);

/** `gameId` is "" for all games. */
export async function getCompanionPage(
  gameId: string,
  page: number,
  search: string,
): Promise<VoiceRoomPage<EntertainmentCompanion>> {
  // Page 2 of 3 has more and names 3 as the next; page 3 of 3 has none.
  const { list, last_page } = await getGameUserList(buildEntertainmentCompanionParams(gameId, page, search));
  return { items: normalizeEntertainmentCompanions(list), hasMore: page < last_page, nextPage: page + 1 };
}

/** The service has no search for rooms: this one looks through those that are loaded. */
export function filterEntertainmentRooms(rooms: VoiceRoomListItem[], text: string): VoiceRoomListItem[] {
  const needle = text.trim().toLocaleLowerCase();
  if (!needle) return rooms;
  return rooms.filter(({ title, owner }) => `${title} ${owner.nickname}`.toLocaleLowerCase().includes(needle));
}
