import type { Fields } from '@/core/api/readers';
import {
  type AdministrativeProvince,
  type AdministrativeRegion,
  EMPTY_ADMINISTRATIVE_REGION,
  findAdministrativeRegion,
} from '@/core/api/regions';
import { createLoader } from '@/core/loading/loader';
import { PLATFORM_TEAM_LIMITS, readPlatformTeam } from '@/features/teams/api';
import type { PlatformTeam } from '@/features/teams/records';
import { promptingLogin } from '@/shell/access/failures';

import { createState } from '../page/state';
import { TEAMS } from '../tables';

const TEXTS = { name: '', logo: '', cover: '', intro: '', industry: '', announcement: '' };
const USUAL_SIZE = 100;

export type Draft = typeof TEXTS &
  AdministrativeRegion & {
    /** Of the team that is edited; a new one has none. */
    team_id?: number;
    /** Only shown: the service has one limit for all teams. */
    teamSize: number;
  };

export const countCodePoints = (text: string) => Array.from(text).length;

const askRegions = promptingLogin(async () => (await readPlatformTeam('regions')).provinces, TEAMS);

/** Founding a team and editing one. The draft is null while the form is closed. */
export function createForm(submit: (action: 'create' | 'update', body: Fields) => Promise<void>) {
  /** What is wrong stands in an object: the same once more is news. */
  const state = createState({ draft: null as Draft | null, error: null as { text: string } | null });
  const regions = createLoader<AdministrativeProvince[]>();

  const fail = (text: string) => state.patch({ error: { text } });

  function loadRegions() {
    state.patch({ error: null });
    if (regions.get().is !== 'ready' && !regions.busy) void regions.load('first', askRegions);
  }

  function open(draft: Draft) {
    state.patch({ draft });
    loadRegions();
  }

  return {
    state,
    regions,
    fail,
    loadRegions,
    openCreateForm: () => open({ ...TEXTS, ...EMPTY_ADMINISTRATIVE_REGION, teamSize: USUAL_SIZE }),
    openEditForm: (team: PlatformTeam) =>
      open({ ...team, team_id: team.id, teamSize: team.member_limit || USUAL_SIZE }),

    close: () => {
      regions.stop();
      state.patch({ draft: null });
    },

    edit: (change: Partial<Draft>) => {
      const { draft } = state.get();
      if (draft) state.patch({ draft: { ...draft, ...change }, error: null });
    },

    saveForm: async () => {
      const { draft } = state.get();
      if (!draft) return;
      const { nameMin, nameMax } = PLATFORM_TEAM_LIMITS;
      const name = draft.name.trim();
      if (countCodePoints(name) < nameMin || countCodePoints(name) > nameMax) {
        return fail(`战队名称需要 ${nameMin}～${nameMax} 个字符`);
      }
      // Looked up again: a team stored under an old code is saved under today's.
      const catalogue = regions.get();
      const region = catalogue.is === 'ready' && findAdministrativeRegion(catalogue.data, draft);
      if (!region) return fail('请按官方目录选择完整的所在地区');

      state.patch({ error: null });
      await submit(draft.team_id ? 'update' : 'create', {
        ...(draft.team_id && { team_id: draft.team_id }),
        name,
        logo: draft.logo,
        intro: draft.intro.trim(),
        industry: draft.industry.trim(),
        cover: draft.cover,
        announcement: draft.announcement.trim(),
        ...region,
      });
    },
  };
}
