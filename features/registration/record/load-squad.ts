import { useFocusEffect } from 'expo-router';
import { useCallback } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { firstText } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { readPlatformTeam } from '@/features/teams/api';
import { getTournamentProjectDetail } from '@/features/tournaments/api';

import { requestPlatformSquadRegistration } from '../squad-api';
import { type SelectedSquadRegistration, selectSquadRegistration } from '../squad-rules';
import type { RegistrationDetailParams } from './record-params';

async function loadSquad(categoryId: string, squadId: string) {
  if (!squadId || !categoryId) throw new Refusal('缺少小队编号，请进入报名管理查看当前报名');
  const list = await requestPlatformSquadRegistration('registration-list', { category_id: categoryId });
  return selectSquadRegistration(list, categoryId, squadId);
}

/** The squad as the service has it now: read anew at each focus, and never shown from an earlier visit. */
export function useSquadRegistration({ categoryId, squadId }: RegistrationDetailParams) {
  const [load, loader] = useLoader<SelectedSquadRegistration>(accountSessionGuard);
  const reload = useCallback(() => {
    void loader.load('first', () => loadSquad(categoryId, squadId), { drop: 'now' });
    return loader.stop;
  }, [loader, categoryId, squadId]);
  useFocusEffect(reload);
  return { load, reload };
}

async function loadTeamLogo(teamId: number | undefined, signal: AbortSignal) {
  if (!teamId) return '';
  const { team } = await readPlatformTeam('detail', { team_id: teamId }, { signal });
  return team?.id === teamId ? team.logo : '';
}

async function loadCover(comp_id: string, category_id: string, signal: AbortSignal) {
  if (!comp_id) return '';
  const { project, competition, game, content } = await getTournamentProjectDetail(
    { comp_id, category_id },
    { signal },
  );
  const isThatProject = project.category_id === category_id && competition.comp_id === comp_id;
  return isThatProject ? firstText(game.music_image, content.cover, competition.pic) : '';
}

/** Only adornment: one that fails, or belongs to something else, is simply empty. */
export async function loadPictures(
  teamId: number | undefined,
  compId: string,
  categoryId: string,
  signal: AbortSignal,
) {
  const [teamLogo, cover] = await Promise.all([
    loadTeamLogo(teamId, signal).catch(() => ''),
    loadCover(compId, categoryId, signal).catch(() => ''),
  ]);
  return { teamLogo, cover };
}
