// The rules of the member picker.
import type { PlatformTeamMember } from '@/features/teams/records';

import { isSet } from '../checks';
import type { SquadRegistration } from '../squad-records';
import { isQualificationCancelled } from '../squad-rules';
import { isEntered } from './signup-state';

/** `takenBy` names the squad that holds the member, and is "" for one who is free. */
export type PickerMember = PlatformTeamMember & { takenBy: string };
export type MemberFilter = 'all' | 'available' | 'occupied';

/** A member is taken by another squad of the project, or wherever the team's own record says so. */
export function pickerMembersOf(members: PlatformTeamMember[], squads: SquadRegistration[], squadId: number) {
  const others = squads.filter((squad) => squad.id !== squadId && isEntered(squad) && !isQualificationCancelled(squad));
  return members.map((member): PickerMember => {
    const holder = others.find((squad) => squad.members?.some(({ user_id }) => user_id === member.user_id));
    const name = holder?.squad_name || (isSet(member.entry_squad_name) ? member.entry_squad_name : '');
    return { ...member, takenBy: name || (holder || isSet(member.is_registered) ? '其他参赛队伍' : '') };
  });
}

export function findMembers(members: PickerMember[], filter: MemberFilter, search = ''): PickerMember[] {
  const sought = search.trim().toLowerCase();
  return members.filter(
    ({ takenBy, nickname, user_id, game_id }) =>
      (filter === 'all' || (filter === 'occupied') === !!takenBy) &&
      `${nickname} ${user_id} ${game_id}`.toLowerCase().includes(sought),
  );
}

/** `maxMembers` is 0 where there is no limit. */
export const canAddMember = (draft: number[], member: PickerMember, maxMembers: number) =>
  !member.takenBy && !(maxMembers > 0 && draft.length >= maxMembers);

/** Keeps the order of the picking: the first may become the contact. */
export function toggleDraftMember(draft: number[], member: PickerMember, maxMembers: number): number[] {
  if (draft.includes(member.user_id)) return draft.filter((id) => id !== member.user_id);
  return canAddMember(draft, member, maxMembers) ? [...draft, member.user_id] : draft;
}
