import type { Fields } from '@/core/api/readers';
import { createGeneration } from '@/core/generation';
import { createLoader, lastFailure } from '@/core/loading/loader';
import { type PlatformTeamAction, changePlatformTeam } from '@/features/teams/api';
import { showAppToast } from '@/ui/overlay/toast';

import { type ChannelPlace, createChannel } from '../channel/channel';
import { createForm } from '../form/form';
import { tellFailure } from './failure';
import {
  type Choice,
  NOTHING,
  type Overview,
  type TeamsView,
  listKeyOf,
  pagesToGoBackTo,
  readOverview,
} from './overview';
import { createState } from './state';

export type Confirmation = { title: string; description: string; action: PlatformTeamAction; body: Fields };

/** The ways out of the page. */
export type Ways = {
  toTeam: (teamId: number) => void;
  toHonors: () => void;
  /** Both in place of this page. */
  toMyTeam: () => void;
  toList: () => void;
};

const SUCCESS_TEXTS: Record<PlatformTeamAction, string> = {
  create: '战队已提交审核',
  update: '资料已提交审核',
  apply: '申请已提交，等待队长审核',
  review: '申请已通过',
  leave: '已退出战队',
  remove: '成员已移出战队',
  transfer: '队长已转让',
  disband: '战队已解散',
  'cancel-application': '已取消申请',
};

export type TeamsPage = ReturnType<typeof createTeamsPage>;

/**
 * What "/teams" holds and does, for one team or for none. Every load and every loss of focus ends a generation,
 * and whatever was begun in an earlier one ends without a toast, a prompt or a navigation.
 */
export function createTeamsPage(teamId: number | null, place: ChannelPlace, ways: Ways) {
  const choice = createState<Choice>({ view: 'list', keyword: '', sort: 'default', listPage: 1, applicationsPage: 1 });
  const state = createState({ searchText: '', error: '', isBusy: false, confirmation: null as Confirmation | null });
  const loader = createLoader<Overview>();
  const generation = createGeneration();
  const channel = createChannel(teamId, place);
  const form = createForm({ mark: generation.mark, whileBusy, submit });
  let hasFocus = false;
  let isAtHonors = false;

  function held() {
    const now = loader.get();
    return now.is === 'ready' ? now.data : NOTHING;
  }

  async function ask(signal: AbortSignal): Promise<Overview> {
    const overview = await readOverview(teamId, choice.get(), signal);
    if (signal.aborted) return NOTHING;
    const pages = pagesToGoBackTo(choice.get(), overview);
    if (pages) {
      choice.patch(pages);
      return ask(signal);
    }
    await channel.fill(overview.detail);
    return overview;
  }

  async function loadTeamsPage({ silent = false } = {}) {
    generation.end();
    const isCurrent = generation.mark();
    state.patch({ error: '' });
    form.clearError();
    channel.reset();
    await (silent ? loader.load('quiet', ask) : loader.load('first', ask, { drop: 'now' }));

    const failure = lastFailure(loader.get());
    if (!failure || !isCurrent()) return;
    const message = tellFailure(failure.error, silent ? '战队刷新失败，请重试' : '战队加载失败，请重试');
    if (!silent) state.patch({ error: message });
    else if (message) showAppToast({ message, type: 'error' });
    else loader.change(() => NOTHING);
  }

  function showChoice() {
    form.close();
    state.patch({ confirmation: null });
    void loadTeamsPage({ silent: held().listKey === listKeyOf(choice.get()) });
  }

  /** Actions and uploads run one at a time; the flag is taken in the press itself. */
  async function whileBusy(work: (isCurrent: () => boolean) => Promise<void>) {
    if (state.get().isBusy) return;
    state.patch({ isBusy: true });
    try {
      await work(generation.mark());
    } finally {
      state.patch({ isBusy: false });
    }
  }

  function submit(action: PlatformTeamAction, body: Fields) {
    return whileBusy(async (isCurrent) => {
      state.patch({ error: '' });
      form.clearError();
      try {
        await changePlatformTeam(action, body);
      } catch (error) {
        if (!isCurrent()) return;
        state.patch({ confirmation: null });
        showAppToast({ message: tellFailure(error, '操作失败，请重试'), type: 'error' });
        return;
      }

      if (!isCurrent()) return;
      state.patch({ confirmation: null });
      form.close();
      showAppToast({ message: body.decision === 'rejected' ? '申请已拒绝' : SUCCESS_TEXTS[action] });
      if (action === 'create') ways.toMyTeam();
      else if (action === 'leave' || action === 'disband') ways.toList();
      else await loadTeamsPage();
    });
  }

  return {
    teamId,
    choice,
    state,
    loader,
    channel,
    form,
    submit,

    reload: () => {
      if (!loader.busy) void loadTeamsPage();
    },

    /** At every gain of focus, and when the view changes in place. */
    enter: (view: TeamsView) => {
      const isAsItWasLeft = isAtHonors && held() !== NOTHING;
      hasFocus = true;
      isAtHonors = false;
      choice.patch({ view });
      if (!isAsItWasLeft) showChoice();
      channel.resume();
    },

    leave: () => {
      hasFocus = false;
      generation.end();
      loader.stop();
      channel.pause();
    },

    /** Another keyword, sorting or page. */
    choose: (change: Partial<Choice>) => {
      const before = JSON.stringify(choice.get());
      choice.patch(change);
      if (hasFocus && JSON.stringify(choice.get()) !== before) showChoice();
    },

    confirm: (confirmation: Confirmation) => state.patch({ confirmation }),

    dismiss: () => {
      if (!state.get().isBusy) state.patch({ confirmation: null });
    },

    /** The page still takes taps while the next one slides over it. */
    openTeam: (id: number) => {
      if (hasFocus) ways.toTeam(id);
    },

    openTeamHonors: () => {
      if (!hasFocus) return;
      isAtHonors = true;
      ways.toHonors();
    },
  };
}
