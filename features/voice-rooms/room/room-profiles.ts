import { asFlag, asNumber, asRecord, asText, listOf, recordOf } from '@/core/api/readers';
import { createDeeds } from '@/core/deeds';
import { createLoader, failureText } from '@/core/loading/loader';
import type * as people from '@/core/profile/people';
import { toastEnd } from '@/ui/page/use-deeds';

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

type RoomProfile = ReturnType<typeof readProfile>;

/** What a room knows of people beyond its snapshot: one entry each, for the header and the sheet alike. */
export function createRoomProfiles(
  calls: Pick<typeof people, 'getHomeUserProfile' | 'followHomeUser'>,
  setRoomError: (text: string) => void,
) {
  const people = new Map<string, ReturnType<typeof createPerson>>();

  function createPerson(uid: string) {
    const profile = createLoader<RoomProfile>();
    const follows = createDeeds<'follow'>(toastEnd);
    const ask = async () => readProfile(await calls.getHomeUserProfile({ userId: uid }));
    const readAgain = () => profile.load('quiet', ask, { drop: 'if it fails' });

    function isFollowed() {
      const load = profile.get();
      return load.is === 'ready' && load.data.is_follow;
    }

    return {
      profile,
      follows,
      onShow: { get: profile.get, readAgain },

      load: () => {
        if (!follows.get().running) void readAgain();
      },

      /** One call follows and unfollows: without a fresh answer nobody knows which it would do. */
      toggleFollowMember: async () => {
        if (profile.busy || follows.get().running) return;
        const before = isFollowed();
        if (profile.get().is !== 'ready') await readAgain();
        const load = profile.get();
        if (load.is !== 'ready') return setRoomError(failureText(load, '关注失败'));
        if (isFollowed() !== before) return;
        const end = await follows.run('follow', {
          send: () => calls.followHomeUser({ userId: uid }),
          // Another device may have followed meanwhile, and this press has then undone that.
          take: (reply) => {
            const is_follow = asFlag(asRecord(reply)?.is_follow ?? !before);
            profile.change((record) => ({ ...record, is_follow }));
          },
          isDone: () => isFollowed() !== before,
          failed: '关注失败',
        });
        if (end?.isSeen && end.is !== 'done') setRoomError(end.text);
      },
    };
  }

  return {
    of: (uid: string) => {
      const known = people.get(uid) ?? createPerson(uid);
      people.set(uid, known);
      return known;
    },
  };
}
