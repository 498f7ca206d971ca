import {
  type Fields,
  asId,
  asNumber,
  asNumberOrNull,
  asRecord,
  asText,
  firstText,
  listOf,
  recordOf,
} from '@/core/api/readers';
import type { TimelineMessage } from '@/core/realtime/messages';

import { firstPicture } from '../kit/first-picture';

const isOne = (value: unknown) => asNumber(value) === 1;

const groupFields = {
  id: asId,
  title: firstText,
  desc: firstText,
  image: firstPicture,
  /** The user's membership: -1 none, 0 applied, 1 or 3 member, 2 refused. */
  group_status: (value: unknown) => asNumberOrNull(value) ?? -1,
  /** Anyone may join without the owner's review. */
  auto_pass: isOne,
};

/** `id` names the membership or application, `user_id` the person. */
const memberFields = { id: asId, user_id: asId, nickname: firstText, avatar: firstPicture };

export const readDiscoveredGroup = recordOf(groupFields);
export type DiscoveredGroup = ReturnType<typeof readDiscoveredGroup>;

export const readGroupInfo = recordOf({
  ...groupFields,
  member_count: asNumber,
  /** The owner's id, name and avatar. */
  user_id: asId,
  qunzhuname: firstText,
  qunzhuhead: firstPicture,
  /** Some of the other members. */
  renlist: listOf(recordOf(memberFields)),
  is_owner: (value) => !!value && asNumberOrNull(value) !== 0,
  /** The platform has approved the group. */
  is_sh: isOne,
});
export type GroupInfo = ReturnType<typeof readGroupInfo>;

export const readGroupMember = recordOf({ ...memberFields, talvo_id: firstText, create_time: firstText });
export type GroupMember = ReturnType<typeof readGroupMember>;

/** The service's names for what a timeline knows under older ones. */
const TIMELINE_TYPES = new Map([
  ['voice', 'music'],
  ['gift', 'liwuuser'],
]);

/** A row of the history, or the reply to a send. */
export function normalizeGroupHistoryMessage(row: Fields, selfId: string): TimelineMessage {
  const sender = asRecord(row.sender) ?? {};
  const id = asText(row.id ?? row.message_id) || undefined;
  const type = asText(row.type || row.typebody || row.message_type) || 'text';
  const said = row.content ?? row.data;
  const content = asRecord(said) ?? asText(said);
  const fromid = asText(row.fromid ?? row.from_uid ?? sender.uid);
  return {
    ...row,
    id,
    message_id: id,
    type: TIMELINE_TYPES.get(type) ?? type,
    content,
    data: content,
    fromid,
    fromname: asText(row.fromname || sender.nickname),
    fromhead: asText(row.fromhead || row.from_head || sender.avatar),
    sec: asNumber(row.sec ?? row.duration),
    is_self: row.is_self === true || asText(row.is_self) === '1' || (fromid !== '' && fromid === selfId),
  };
}
