import type { Fields } from '@/core/api/readers';
import { createDeeds } from '@/core/deeds';
import { LoginRequired } from '@/core/errors';
import { createLoader } from '@/core/loading/loader';
import { type PlatformTeamAction, changePlatformTeam } from '@/features/teams/api';
import { promptingLogin, tellEnd } from '@/shell/access/failures';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { toastEnd } from '@/ui/page/use-deeds';

import { createForm } from '../form/form';
import { TEAMS } from '../tables';
import { CHANGES } from './changes';
import {
  type Choice,
  NOTHING,
  type Overview,
  type TeamsView,
  listKeyOf,
  pagesToGoBackTo,
  readOverview,
  shownOf,
} from './overview';
import { createState } from './state';

export type Confirmation = { title: string; description: string; action: PlatformTeamAction; body: Fields };

/** The detail's tab, "members" or "channel", and the key of the channel. */
export type Place = { detailTab: string; selectedChannel: string };

/** The ways out of the page. */
export type Ways = {
  toTeam: (teamId: number) => void;
  toHonors: () => void;
  /** Both in place of this page. */
  toMyTeam: () => void;
  toList: () => void;
};

export type TeamsPage = ReturnType<typeof createTeamsPage>;

/** What "/teams" holds and does, for one team or for none. */
export function createTeamsPage(teamId: number | null, atFirst: Place, ways: Ways) {
  const choice = createState<Choice>({ view: 'list', keyword: '', sort: 'default', listPage: 1, applicationsPage: 1 });
  const place = createState(atFirst);
  const state = createState({ searchText: '', confirmation: null as Confirmation | null });
  const loader = createLoader<Overview>();
  const deeds = createDeeds<PlatformTeamAction>(toastEnd);
  const form = createForm(submit);
  const waysAfter: Partial<Record<PlatformTeamAction, () => void>> = {
    create: ways.toMyTeam,
    leave: ways.toList,
    disband: ways.toList,
  };
  let isAtHonors = false;

  async function read(signal: AbortSignal): Promise<Overview> {
    const overview = await readOverview(teamId, choice.get(), signal);
    const pages = pagesToGoBackTo(choice.get(), overview);
    if (!pages || signal.aborted) return overview;
    choice.patch(pages);
    return read(signal);
  }
  const ask = promptingLogin(read, TEAMS);

  /** For a look at what is on show anyway: that stays, and a toast tells of a failure. */
  const askAgain = (signal: AbortSignal) =>
    ask(signal).catch((error: unknown) => {
      if (!signal.aborted && !(error instanceof LoginRequired)) toastFailure(error, '战队刷新失败，请重试');
      throw error;
    });

  const held = () => shownOf(loader.get());
  const loadAnew = () => void loader.load('first', ask, { drop: 'now' });
  /** After a change from here a team that can't be read may be gone, and its buttons with it. */
  const readAgain = () => loader.load('quiet', ask, { drop: deeds.get().running ? 'if it fails' : undefined });

  function showChoice() {
    form.close();
    state.patch({ confirmation: null });
    if (held().listKey === listKeyOf(choice.get())) void loader.load('quiet', askAgain);
    else loadAnew();
  }

  async function submit(action: PlatformTeamAction, body: Fields) {
    const { text, isSeenIn } = CHANGES[action];
    const goOn = waysAfter[action];
    const { confirmation } = state.get();
    const end = await deeds.run(action, {
      send: () => changePlatformTeam(action, body),
      // The next page reads for itself.
      take: goOn && (() => {}),
      isDone: () => isSeenIn(held(), body),
      done: () => text(body),
      failed: '操作失败，请重试',
    });
    if (!end) return;
    // Another question may have been opened meanwhile.
    if (state.get().confirmation === confirmation) state.patch({ confirmation: null });
    tellEnd(end, TEAMS);
    if (end.is !== 'done') return;
    form.close();
    if (end.isSeen) goOn?.();
  }

  return {
    teamId,
    choice,
    place,
    state,
    loader,
    deeds,
    form,
    submit,
    openTeam: ways.toTeam,

    reload: () => {
      if (!loader.busy) loadAnew();
    },

    /** At every gain of focus, and when the view changes in place; returns the end of that. */
    enter: (view: TeamsView) => {
      const endAttention = deeds.attend(() => ({ get: loader.get, readAgain }));
      const isAsItWasLeft = isAtHonors && held() !== NOTHING;
      isAtHonors = false;
      choice.patch({ view });
      if (!isAsItWasLeft) showChoice();
      return () => {
        endAttention();
        loader.stop();
      };
    },

    /** Another keyword, sorting or page; or the same search once more, for a team that was still under review. */
    choose: (change: Partial<Choice>) => {
      choice.patch(change);
      showChoice();
    },

    confirm: (confirmation: Confirmation) => state.patch({ confirmation }),

    dismiss: () => {
      if (deeds.get().running === null) state.patch({ confirmation: null });
    },

    openTeamHonors: () => {
      isAtHonors = true;
      ways.toHonors();
    },
  };
}
