import type { OwnVoiceRoom, VoiceRoomManagement } from '../replies';

type Revisions = Pick<VoiceRoomManagement, 'pendingRevision' | 'latestRevision'>;

function statusOf(room: OwnVoiceRoom, isUnderReview: boolean) {
  if (room.open) return '开播中';
  if (isUnderReview) return '资料审核中';
  return room.status === 1 ? '已审核' : '房间审核中';
}

/** Where a room stands with the platform, and what its owner may do about it. */
export function getReview(room: OwnVoiceRoom, { pendingRevision, latestRevision }: Revisions) {
  const isUnderReview = pendingRevision !== null;
  const tips = room.open ? ['请先关闭房间后再修改资料'] : [];
  if (isUnderReview) {
    tips.push('资料修改审核中，审核通过后才能再次开播', '以下为本次提交的待审资料，审核通过前不会影响当前房间');
  } else if (latestRevision?.status === 'rejected') {
    tips.push(`上次修改未通过：${latestRevision.reject_reason || '请按要求重新提交'}`);
  }
  return { status: statusOf(room, isUnderReview), tips, isEditable: room.can_edit && !room.open && !isUnderReview };
}
