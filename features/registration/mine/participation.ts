import { asId, asNumber, asText, recordOf } from '@/core/api/readers';
import { dateText, readTime } from '@/core/time';

import { isSet } from '../checks';

export const readParticipation = recordOf({
  squad_id: asId,
  comp_id: (value) => asId(asNumber(value)),
  comp_name: asText,
  category_name: asText,
  squad_name: asText,
  platform_team_name: asText,
  status: asId,
  placement_rank: asNumber,
  match_count: asNumber,
  win_count: asNumber,
  registered_at: (value) => readTime(value),
  obligation_released: isSet,
});
export type PlatformSquadParticipation = ReturnType<typeof readParticipation>;

const STATUS_WORDS = new Map([
  ['submitted', '待审核'],
  ['approved', '已通过'],
  ['locked', '已锁定'],
]);

export const readStatusText = (status: string) => STATUS_WORDS.get(status) ?? (status || '未知状态');

export const formatRegisteredAt = (date: Date | null) => (date ? dateText(date) : '');
