import { type AccountWork, beginAccountWork } from '@/core/account/work';
import { promptLoginFor } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';
import { useDeeds } from '@/ui/page/use-deeds';

import { addSquareGoodsComment, voteSquareGoods } from '../api';
import { postRoute } from '../open';
import type { SquareComment, SquareGoods } from '../records';
import type { HeldPost } from './use-post';

const withVote = (post: SquareGoods, index: number): SquareGoods => ({
  ...post,
  talvolist: post.talvolist?.map((option, at) => (at === index ? { ...option, zhi: option.zhi + 1 } : option)) ?? null,
});

/** A vote in the poll of the post `id`. It is told in the comments too, which may fail without undoing it. */
export function useVote(id: string, held: HeldPost, showSent: (rows: SquareComment[]) => void) {
  const [voting, run] = useDeeds(held.onShow);

  /** Resolves with the comment's rows; null where it could not be had. */
  async function send(index: number, neirong: string, { token, isSameAccount }: AccountWork) {
    await voteSquareGoods({ id, index, neirong, token });
    if (!isSameAccount()) return null;
    held.change((post) => withVote(post, index));
    const comment = addSquareGoodsComment({ goods_id: id, content: neirong, token });
    return comment.then(({ data }) => data).catch(() => null);
  }

  async function vote(index: number) {
    const body = held.current()?.talvolist?.[index]?.body;
    if (!body) return;
    const end = await run(String(index), {
      prepare: () => beginAccountWork(),
      send: (work) => send(index, `投票给-${body}`, work),
      take: (rows) => rows && showSent(rows),
      done: (rows) => (rows ? '投票成功' : '投票成功，评论未同步'),
      failed: '投票失败',
    });
    if (!end?.isSeen) return;
    const { text: message } = end;
    if (end.is === 'done') showAppToast({ message, type: end.result ? 'success' : 'info' });
    else if (!promptLoginFor(end.error, postRoute(id)))
      showAppToast({ message, type: message === '已经投票过了' ? 'primary' : 'error' });
  }

  return { votingIndex: voting === null ? null : Number(voting), onVotePress: vote };
}
