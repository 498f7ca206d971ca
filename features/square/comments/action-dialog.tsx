import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';

import type { Comments } from './use-comments';

/** Asks before a comment is deleted, pinned or unpinned. Closing it stops no call that has gone out. */
export function CommentActionDialog({ comments: { pending, isActing, askFor, confirm } }: { comments: Comments }) {
  const isDelete = pending?.type === 'del';
  const verb = isDelete ? '删除' : pending?.num === 1 ? '置顶' : '取消置顶';
  return (
    <AppConfirmDialog
      variant="light"
      visible={pending !== null}
      icon={isDelete ? 'delete-outline' : 'pin-outline'}
      title="提示"
      message={`确定要${verb}该条评论吗？`}
      confirmLabel="确定"
      isRunning={isActing}
      onCancel={() => askFor(null)}
      onConfirm={confirm}
    />
  );
}
