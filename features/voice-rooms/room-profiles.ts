import { asFlag, asNumber, asRecord, asText, listOf, recordOf } from '@/core/api/readers';
import type * as home from '@/core/commerce/home';
import { errorText } from '@/core/errors';
import { createStore } from '@/core/store';

const readFields = recordOf({
  nickname: asText,
  avatar: asText,
  appearance: asRecord,
  bg_img: asText,
  sex: asNumber,
  talvo_id: asText,
  dec: asText,
  lv: asNumber,
  is_follow: asFlag,
  giftlog: listOf((gift) => asText(gift.gift_img) || asText(gift.image)),
});

function readProfile(reply: unknown) {
  const sent = { ...asRecord(reply), ...asRecord(asRecord(reply)?.userinfo) };
  return { ...readFields(sent), /** For the badges, where a field that wasn't sent leaves the member's. */ sent };
}

export type RoomProfile = ReturnType<typeof readProfile>;

export type KnownPerson = { profileRecord: RoomProfile | null; busy: 'loading' | 'following' | null };

const UNKNOWN: KnownPerson = { profileRecord: null, busy: null };

/** One call follows and unfollows: without a fresh answer nobody knows which a press would do. */
export const canToggleFollow = ({ profileRecord, busy }: KnownPerson) => !!profileRecord && !busy;

/** What a room knows of people beyond its snapshot: one entry each, for the header and the sheet alike. */
export function createRoomProfiles(
  calls: Pick<typeof home, 'getHomeUserProfile' | 'followHomeUser'>,
  setRoomError: (text: string) => void,
) {
  const people = createStore<Record<string, KnownPerson>>({});
  const of = (uid: string) => people.get()[uid] ?? UNKNOWN;
  const put = (uid: string, person: KnownPerson) => people.set({ ...people.get(), [uid]: person });

  async function read(uid: string) {
    const waiting: KnownPerson = { ...of(uid), busy: 'loading' };
    put(uid, waiting);
    const profileRecord = await calls.getHomeUserProfile({ userId: uid }).then(readProfile, () => null);
    if (of(uid) === waiting) put(uid, { profileRecord, busy: null });
  }

  return {
    of,
    subscribe: people.subscribe,

    load: (uid: string) => {
      if (uid && of(uid).busy !== 'following') void read(uid);
    },

    toggleFollowMember: async (uid: string) => {
      const { profileRecord, busy } = of(uid);
      if (!profileRecord || busy) return;
      put(uid, { profileRecord, busy: 'following' });
      try {
        await calls.followHomeUser({ userId: uid });
        put(uid, { profileRecord: { ...profileRecord, is_follow: !profileRecord.is_follow }, busy: null });
      } catch (error) {
        setRoomError(errorText(error, '关注失败'));
        // Only the answer may have been lost.
        await read(uid);
      }
    },
  };
}
