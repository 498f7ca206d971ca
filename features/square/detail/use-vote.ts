import { errorText } from '@/core/errors';
import { useAction } from '@/core/use-action';
import { showAppToast } from '@/ui/overlay/toast';

import { addSquareGoodsComment, voteSquareGoods } from '../api';
import type { SquareComment, SquareGoods } from '../records';
import type { HeldPost } from './use-post';
import { type Viewer, requireViewer } from './viewer';

const withVote = (post: SquareGoods, index: number): SquareGoods => ({
  ...post,
  talvolist: post.talvolist?.map((option, at) => (at === index ? { ...option, zhi: option.zhi + 1 } : option)) ?? null,
});

/** A vote in the poll of the post `id`. It is told in the comments too, which may fail without undoing it. */
export function useVote(id: string, held: HeldPost, showSent: (viewer: Viewer, rows: SquareComment[]) => void) {
  const [voting, run] = useAction();

  async function tellInComments(viewer: Viewer, content: string) {
    try {
      showSent(viewer, (await addSquareGoodsComment({ goods_id: id, content, token: viewer.token })).data);
      showAppToast({ message: '投票成功', type: 'success' });
    } catch {
      showAppToast({ message: '投票成功，评论未同步', type: 'info' });
    }
  }

  async function vote(index: number) {
    const body = held.current()?.talvolist?.[index]?.body;
    if (!body) return;
    try {
      const viewer = await requireViewer(id);
      if (!viewer) return;
      const neirong = `投票给-${body}`;
      await voteSquareGoods({ id, index, neirong, token: viewer.token });
      if (!viewer.isCurrent()) return;
      held.change((post) => withVote(post, index));
      await tellInComments(viewer, neirong);
    } catch (error) {
      const message = errorText(error, '投票失败');
      showAppToast({ message, type: message === '已经投票过了' ? 'primary' : 'error' });
    }
  }

  return {
    votingIndex: voting === null ? null : Number(voting),
    onVotePress: (index: number) => run(String(index), () => vote(index)),
  };
}
