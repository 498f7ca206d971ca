// The rules of the member picker.
import type { PlatformTeamMember } from '@/features/teams/records';

import { isSet } from '../checks';
import type { SquadRegistration } from '../squad-records';
import { isQualificationCancelled } from '../squad-rules';
import { isEntered } from './signup-state';

/** With what the other squads of the project say of the member. */
export type PickerMember = PlatformTeamMember & { is_occupied: boolean; occupied_entry_squad_name: string };
export type MemberFilter = 'all' | 'available' | 'occupied';

export function pickerMembersOf(members: PlatformTeamMember[], squads: SquadRegistration[], squadId: number) {
  const others = squads.filter((squad) => squad.id !== squadId && isEntered(squad) && !isQualificationCancelled(squad));
  return members.map((member): PickerMember => {
    const holder = others.find((squad) => squad.members?.some(({ user_id }) => user_id === member.user_id));
    return { ...member, is_occupied: !!holder, occupied_entry_squad_name: holder?.squad_name ?? '' };
  });
}

/** The squad that holds the member, by the project or by the team's own record; "" for one who is free. */
export function takenBy({ is_occupied, occupied_entry_squad_name, is_registered, entry_squad_name }: PickerMember) {
  const name = occupied_entry_squad_name || (isSet(entry_squad_name) ? entry_squad_name : '');
  return name || (is_occupied || isSet(is_registered) ? '其他参赛队伍' : '');
}

export function findMembers(members: PickerMember[], filter: MemberFilter, search = ''): PickerMember[] {
  const sought = search.trim().toLowerCase();
  return members.filter(
    (member) =>
      (filter === 'all' || (filter === 'occupied') === !!takenBy(member)) &&
      `${member.nickname} ${member.user_id} ${member.game_id}`.toLowerCase().includes(sought),
  );
}

/** `maxMembers` is 0 where there is no limit. */
export const canAddMember = (draft: number[], member: PickerMember, maxMembers: number) =>
  !takenBy(member) && !(maxMembers > 0 && draft.length >= maxMembers);

/** Keeps the order of the picking: the first may become the contact. */
export function toggleDraftMember(draft: number[], member: PickerMember, maxMembers: number): number[] {
  if (draft.includes(member.user_id)) return draft.filter((id) => id !== member.user_id);
  return canAddMember(draft, member, maxMembers) ? [...draft, member.user_id] : draft;
}
