import { readSession } from '@/core/account/session';
import { asNumber } from '@/core/api/readers';
import { createDeeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import { createLoader } from '@/core/loading/loader';
import type { Store } from '@/core/store';
import { PLATFORM_TEAM_LIMITS, readPlatformTeam, sendPlatformTeamMessage } from '@/features/teams/api';
import type { PlatformTeamChannel, PlatformTeamMessage } from '@/features/teams/records';
import { promptingLogin, tellFailure } from '@/shell/access/failures';
import { toastEnd } from '@/ui/page/use-deeds';

import { createState } from '../page/state';
import type { Place } from '../page/teams-page';
import { TEAMS } from '../tables';

type Talk = {
  channels: PlatformTeamChannel[];
  messages: PlatformTeamMessage[];
  /** The channel that they were said in. */
  of: string;
};

const BLANK = { text: '', failure: '' };

export type Channel = ReturnType<typeof createChannel>;

/** What a team says in its channels, and what the user types there: unsent text outlasts a look at the members. */
export function createChannel(teamId: number, place: Pick<Store<Place>, 'get'>) {
  const loader = createLoader<Talk>();
  const deeds = createDeeds<'send'>(toastEnd);
  const composer = createState(BLANK);

  function held() {
    const now = loader.get();
    return now.is === 'ready' ? now.data : null;
  }

  /** Null until they have come. */
  function messagesIn(channel: string) {
    const now = held();
    return now?.of === channel ? now.messages : null;
  }

  const ask = promptingLogin(async (signal): Promise<Talk> => {
    const channel = place.get().selectedChannel;
    const page = { page: 1, limit: PLATFORM_TEAM_LIMITS.pageSize };
    const [messages, channels] = await Promise.all([
      readPlatformTeam('messages', { team_id: teamId, channel, ...page }, { signal }),
      held()?.channels ?? readPlatformTeam('channels', { team_id: teamId }, { signal }),
    ]);
    return { channels, messages, of: channel };
  }, TEAMS);

  const load = () => loader.load('refresh', ask);

  return {
    loader,
    deeds,
    composer,
    reload: () => void load(),

    /** For as long as a channel is on show; returns the end of that. */
    enter: (channel: string) => {
      const endAttention = deeds.attend(() => ({ get: loader.get, readAgain: load }));
      if (held()?.of !== channel) void load();
      return () => {
        endAttention();
        loader.stop();
      };
    },

    type: (text: string) => composer.patch({ text, failure: '' }),

    handleSend: async () => {
      const content = composer.get().text.trim();
      if (!content) return;
      const channel = place.get().selectedChannel;
      const before = messagesIn(channel)?.map(({ id }) => id);
      const end = await deeds.run('send', {
        send: () => sendPlatformTeamMessage({ teamId, channel, content }),
        isDone: async () => {
          const sender = asNumber((await readSession())?.userId);
          const isSaid = ({ id, user_id, content: said }: PlatformTeamMessage) =>
            !before?.includes(id) && user_id === sender && said === content;
          // Another channel may be on show by now, and then nothing tells.
          return before && messagesIn(channel)?.some(isSaid);
        },
        failed: '消息发送失败，请重试',
      });
      if (end?.is === 'done') composer.patch(BLANK);
      else if (end) {
        // Without a no from the service it may have been said, now or by an earlier press.
        const isNo = end.is === 'refused' && !(end.error instanceof Refusal);
        composer.patch({ failure: isNo ? '消息发送失败，请重试。' : end.text });
      }
      if (end?.isSeen && end.is !== 'done') tellFailure(end.error, end.text, TEAMS);
    },
  };
}
