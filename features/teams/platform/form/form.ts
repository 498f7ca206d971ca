import type { Fields } from '@/core/api/readers';
import {
  type AdministrativeProvince,
  type AdministrativeRegion,
  EMPTY_ADMINISTRATIVE_REGION,
  findAdministrativeRegion,
} from '@/core/api/regions';
import { uploadUserImage } from '@/core/api/upload';
import { createGeneration } from '@/core/generation';
import { pickPicture } from '@/core/platform/pick-picture';
import { PLATFORM_TEAM_LIMITS, readPlatformTeam } from '@/features/teams/api';
import type { PlatformTeam } from '@/features/teams/records';

import { tellFailure } from '../page/failure';
import { createState } from '../page/state';

const TEXTS = { name: '', logo: '', cover: '', intro: '', industry: '', announcement: '' };
const USUAL_SIZE = 100;

export type Draft = typeof TEXTS &
  AdministrativeRegion & {
    /** Of the team that is edited; a new one has none. */
    team_id?: number;
    /** Only shown: the service has one limit for all teams. */
    teamSize: number;
  };

const PICTURES = {
  logo: { crop: [1, 1], failed: '头像上传失败' },
  cover: { crop: [16, 9], failed: '封面上传失败' },
} satisfies Record<string, { crop: [number, number]; failed: string }>;

export const countCodePoints = (text: string) => Array.from(text).length;

type Page = {
  mark: () => () => boolean;
  whileBusy: (work: (isCurrent: () => boolean) => Promise<void>) => Promise<void>;
  submit: (action: 'create' | 'update', body: Fields) => Promise<void>;
};

/** Founding a team and editing one. The draft is null while the form is closed. */
export function createForm(page: Page) {
  const state = createState({
    draft: null as Draft | null,
    provinces: [] as AdministrativeProvince[],
    isLoadingRegions: false,
    error: '',
  });
  const openings = createGeneration();

  function show(draft: Draft | null) {
    openings.end();
    state.patch({ draft, error: '' });
    if (draft) void loadRegions();
  }

  function edit(change: Partial<Draft>) {
    const { draft } = state.get();
    if (draft) state.patch({ draft: { ...draft, ...change } });
  }

  async function loadRegions() {
    if (state.get().provinces.length > 0 || state.get().isLoadingRegions) return;
    const isCurrent = page.mark();
    state.patch({ isLoadingRegions: true, error: '' });
    try {
      state.patch({ provinces: (await readPlatformTeam('regions')).provinces });
    } catch (error) {
      if (isCurrent() && state.get().draft) state.patch({ error: tellFailure(error, '地区选项加载失败，请重试') });
    } finally {
      state.patch({ isLoadingRegions: false });
    }
  }

  /** The picture belongs to the opening of the form in which it was picked. */
  const pick = (field: keyof typeof PICTURES) =>
    page.whileBusy(async (isCurrent) => {
      const isSameOpening = openings.mark();
      const isWanted = () => isCurrent() && isSameOpening();
      try {
        const [picture] = await pickPicture({ crop: PICTURES[field].crop, quality: 0.82 });
        if (!picture) return;
        const address = await uploadUserImage(picture);
        if (isWanted()) edit({ [field]: address });
      } catch (error) {
        if (isWanted()) state.patch({ error: tellFailure(error, PICTURES[field].failed) });
      }
    });

  return {
    state,
    edit,
    loadRegions,
    clearError: () => state.patch({ error: '' }),
    close: () => show(null),
    openCreateForm: () => show({ ...TEXTS, ...EMPTY_ADMINISTRATIVE_REGION, teamSize: USUAL_SIZE }),
    openEditForm: (team: PlatformTeam) =>
      show({ ...team, team_id: team.id, teamSize: team.member_limit || USUAL_SIZE }),
    pickLogo: () => pick('logo'),
    pickCover: () => pick('cover'),

    saveForm: async () => {
      const { draft, provinces } = state.get();
      if (!draft) return;
      const { nameMin, nameMax } = PLATFORM_TEAM_LIMITS;
      const name = draft.name.trim();
      if (countCodePoints(name) < nameMin || countCodePoints(name) > nameMax) {
        return state.patch({ error: `战队名称需要 ${nameMin}～${nameMax} 个字符` });
      }
      // Looked up again: a team stored under an old code is saved under today's.
      const region = findAdministrativeRegion(provinces, draft);
      if (!region) return state.patch({ error: '请按官方目录选择完整的所在地区' });

      await page.submit(draft.team_id ? 'update' : 'create', {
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
