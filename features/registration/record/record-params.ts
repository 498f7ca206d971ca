import { useLocalSearchParams } from 'expo-router';

import { listOf } from '@/core/api/readers';
import { getParamText } from '@/core/route-param';

import { type SquadMember, readMember } from '../squad-records';

const NAMES = [
  'mode',
  'squadId',
  'categoryId',
  'tournamentId',
  'cover',
  'teamLogo',
  'projectName',
  'squadName',
  'projectMode',
  'amount',
  'orderNo',
  'submittedAt',
  'members',
] as const;

/** "" where the address names none. The personal mode reads its own. */
export type RegistrationSuccessParams = Record<(typeof NAMES)[number], string>;
export type RegistrationDetailParams = Omit<RegistrationSuccessParams, 'submittedAt' | 'members'>;

export function useRecordParams(): RegistrationSuccessParams {
  const params = useLocalSearchParams();
  const texts = Object.fromEntries(
    NAMES.map((name) => [name, getParamText(params[name])]),
  ) as RegistrationSuccessParams;
  return { ...texts, mode: texts.mode || 'team' };
}

function parseList(read: () => string): unknown {
  try {
    return JSON.parse(read());
  } catch {
    return null;
  }
}

/** The router may have decoded it already, and a second decoding would trip over a "%" in a nickname. */
export const parseMembers = (text: string): SquadMember[] =>
  listOf(readMember)(parseList(() => text) ?? parseList(() => decodeURIComponent(text)));
