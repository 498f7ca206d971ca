import { createGeneration } from '@/core/generation';
import { PLATFORM_TEAM_LIMITS, readPlatformTeam, sendPlatformTeamMessage } from '@/features/teams/api';
import {
  type PlatformTeamChannel,
  type PlatformTeamDetail,
  type PlatformTeamMessage,
  isApproved,
} from '@/features/teams/records';

import { tellFailure } from '../page/failure';
import { createState } from '../page/state';

/** The detail's tab, "members" or "channel", and the key of the channel. */
export type ChannelPlace = { detailTab: string; selectedChannel: string };

const UNLOADED = {
  canAccess: false,
  channelItems: [] as PlatformTeamChannel[],
  messages: [] as PlatformTeamMessage[],
  messageLoading: false,
  messageError: '',
};

const BLANK = { text: '', is: 'idle' as 'idle' | 'sending' | 'failed' };

type Request = { withChannels: boolean };

export type Channel = ReturnType<typeof createChannel>;

/** The channel tab of one team. Its composer lives here too, so that unsent text outlasts a look at the members. */
export function createChannel(teamId: number | null, place: ChannelPlace) {
  const state = createState({ ...place, ...UNLOADED, isSending: false });
  const composer = createState(BLANK);
  const loads = createGeneration();
  const composers = createGeneration();
  /** Whether opening the tab has nothing to ask for. */
  let isLoaded = false;
  let isPaused = false;
  /** The load that runs, or that waits for the page to have the focus again. */
  let unfinished: Request | null = null;

  function stop() {
    loads.end();
    unfinished = null;
    state.patch({ messageLoading: false });
  }

  /** Answers whether the messages came. */
  async function read(request: Request): Promise<boolean> {
    stop();
    const { canAccess, detailTab, selectedChannel } = state.get();
    if (!canAccess || !(request.withChannels || detailTab === 'channel')) {
      isLoaded = false;
      return false;
    }
    unfinished = request;
    if (isPaused) return false;

    const isCurrent = loads.mark();
    state.patch({ messageLoading: true, messageError: '' });
    try {
      const [messages, channelItems] = await Promise.all([
        readPlatformTeam('messages', {
          team_id: teamId,
          channel: selectedChannel,
          page: 1,
          limit: PLATFORM_TEAM_LIMITS.pageSize,
        }),
        request.withChannels ? readPlatformTeam('channels', { team_id: teamId }) : state.get().channelItems,
      ]);
      if (isCurrent()) state.patch({ messages, channelItems });
      return isCurrent();
    } catch (error) {
      if (isCurrent()) state.patch({ messageError: tellFailure(error, '频道消息加载失败，请重试') });
      return false;
    } finally {
      if (isCurrent()) stop();
    }
  }

  async function reloadMessages(request: Request) {
    if (await read(request)) isLoaded = true;
  }

  /** Answers whether the message was sent; one whose reload fails was. */
  async function sendMessage(content: string): Promise<boolean> {
    const { isSending, selectedChannel } = state.get();
    if (!teamId || isSending) return false;
    state.patch({ isSending: true, messageError: '' });
    try {
      await sendPlatformTeamMessage({ teamId, channel: selectedChannel, content });
      await reloadMessages({ withChannels: false });
      return true;
    } catch (failure) {
      const messageError = isPaused ? '' : tellFailure(failure, '消息发送失败，请重试');
      if (state.get().selectedChannel === selectedChannel) state.patch({ messageError });
      return false;
    } finally {
      state.patch({ isSending: false });
    }
  }

  function openDetailTab(tab: string) {
    if (tab === state.get().detailTab) return;
    state.patch({ detailTab: tab });
    if (tab === 'channel' && !isLoaded && !state.get().messageLoading) void reloadMessages({ withChannels: true });
  }

  function openChannel(selectedChannel: string) {
    if (selectedChannel !== state.get().selectedChannel) state.patch({ selectedChannel, messages: [] });
    else if (state.get().messageLoading) return;
    void reloadMessages({ withChannels: false });
  }

  return {
    state,
    composer,
    openDetailTab,
    openChannel,

    onRetryMessages: () => {
      if (!state.get().messageLoading) void reloadMessages({ withChannels: true });
    },

    /** The address names another tab or channel. */
    goTo: ({ detailTab, selectedChannel }: ChannelPlace) => {
      if (selectedChannel !== state.get().selectedChannel) openChannel(selectedChannel);
      openDetailTab(detailTab);
    },

    type: (text: string) => composer.patch({ text, is: 'idle' }),

    handleSend: async () => {
      const content = composer.get().text.trim();
      if (!content || composer.get().is === 'sending') return;
      const isSameComposer = composers.mark();
      composer.patch({ is: 'sending' });
      const isSent = await sendMessage(content);
      if (isSameComposer()) composer.patch(isSent ? BLANK : { is: 'failed' });
    },

    /** The page begins to load, and builds the detail anew. */
    reset: () => {
      stop();
      isLoaded = false;
      state.patch(UNLOADED);
      composers.end();
      composer.patch(BLANK);
    },

    /** The last step of the page's load, and the only one that fails alone. */
    fill: async (detail: PlatformTeamDetail | null) => {
      state.patch({ canAccess: isApproved(detail?.team) && detail?.my_role !== 'none' });
      if (state.get().detailTab === 'channel') await read({ withChannels: true });
    },

    pause: () => {
      isPaused = true;
      loads.end();
    },

    resume: () => {
      isPaused = false;
      if (unfinished) void reloadMessages(unfinished);
    },
  };
}
