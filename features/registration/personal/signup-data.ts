import { asText, recordOf } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { getMineProfile } from '@/core/profile/mine';
import { getTournamentBootstrap, getTournamentProjectDetail } from '@/features/tournaments/api';
import { normalizeTournamentBootstrap } from '@/features/tournaments/records';

import type { SignupRouteParams } from '../kit/signup-params';
import { type ParticipationMode, type RegistrationSession, isParticipationMode } from '../personal-records';

const PERSONAL_PROJECT = 1;

const areModes = (modes: string): modes is ParticipationMode | 'both' => modes === 'both' || isParticipationMode(modes);

const readProfile = recordOf({ nickname: asText, avatar: asText, talvo_id: asText });

/** What the page shows around the quote. It does without the profile. */
export async function loadSignupData({ tournamentId, categoryId }: SignupRouteParams, session: RegistrationSession) {
  const [{ competition, project, content }, profile, bootstrap] = await Promise.all([
    getTournamentProjectDetail({ comp_id: tournamentId, category_id: categoryId }),
    getMineProfile({ token: session.token }).catch(() => undefined),
    getTournamentBootstrap({ comp_id: tournamentId }),
  ]);
  if (competition.comp_id !== tournamentId || project.category_id !== categoryId || project.type !== PERSONAL_PROJECT) {
    throw new Refusal('未找到对应个人赛项目');
  }
  const modes = project.participation_mode_config;
  if (!areModes(modes)) throw new Refusal('参赛方式资料暂不可用');

  return {
    project,
    modes,
    cover: content.cover || competition.pic,
    tournament: normalizeTournamentBootstrap(bootstrap).info,
    player: { user_id: session.userId, ...readProfile(profile) },
  };
}

export type SignupData = Awaited<ReturnType<typeof loadSignupData>>;
