import { readList } from '@/core/api/lists';
import { type Fields, asId, asNumber, asNumberOrNull, asRecord, asText, listOf, recordOf } from '@/core/api/readers';
import type { Paged } from '@/core/loading/paging';

/** Of a membership's `team_sh`. */
export const ADMITTED = 1;
export const WAITING = 2;

/** Of the guild that somebody founded. */
export const GuildStatus = { underReview: 0, approved: 1, rejected: 2, frozen: 3, none: 4 } as const;

export const readGuild = recordOf({
  id: asId,
  team_id: asId,
  team_sh: asNumber,
  title: asText,
  dec: asText,
  image: asText,
  /** Of the president. */
  nickname: asText,
  user_id: asId,
});
export type GuildListItem = ReturnType<typeof readGuild>;

/** The guild that the user joined or applied to. */
export type MyGuildMembership = GuildListItem;

const hasJoinedGuild = ({ team_id }: MyGuildMembership) => team_id !== '';

/** In the guild centre everybody counts as approved who isn't waiting. */
export const isApprovedGuildMember = ({ team_sh }: MyGuildMembership) => team_sh !== WAITING;

export function readMembership(reply: unknown): MyGuildMembership | null {
  const guild = { ...readGuild(reply), image: asText(asRecord(reply)?.avatar) };
  return hasJoinedGuild(guild) ? guild : null;
}

export const readGuildCenter = recordOf({
  userInfo: recordOf({ avatar: asText, nickname: asText }),
  team: recordOf({
    id: asId,
    title: asText,
    dec: asText,
    status: asNumberOrNull,
    /** Why it was rejected. */
    liyou: asText,
    /** The fee, in percent. */
    feilv: asText,
    /** How many companions are approved, and how many wait. */
    reguser: asText,
    reguserwei: asText,
  }),
});
export type GuildCenterData = ReturnType<typeof readGuildCenter>;
export type GuildTeam = GuildCenterData['team'];

export const readGuildMember = recordOf({ id: asId, nickname: asText, avatar: asText, talvo_id: asText });
export type GuildMember = ReturnType<typeof readGuildMember>;

const readLastPage = (reply: unknown) => asNumber(asRecord(reply)?.last_page);

/** Where no last page is named, the pages go on until an empty one. */
export function readOpenPage<T>(reply: unknown, page: number, readRow: (row: Fields) => T): Paged<T> {
  const rows = listOf(readRow)(readList(reply));
  const named = readLastPage(reply);
  return { rows, page, lastPage: named > 0 ? named : page + Math.sign(rows.length), total: null };
}
