import { beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { readSession } from '@/core/account/session';

import { likeSquareGoods } from './api';
import { squareChanges } from './changes';
import { moveCount } from './readings';
import type { SquareGoods } from './records';
import { showLikeFailure, showSignInFirst } from './toasts';

type LikeOptions = {
  /** Where the pressed record keeps its count: a list's as `likeCount`, a detail's as `like_num`. */
  count?: 'likeCount' | 'like_num';
  onSignedOut?: () => void;
  onFailed?: (error: unknown, fallback: string) => void;
};

/** The posts whose like is on its way. The service toggles, so a second call would undo the first. */
const running = new Set<string>();

/** Likes a post or takes the like back: at once on every screen that shows it, and back again if that fails. */
export async function toggleLike(post: SquareGoods, options: LikeOptions = {}): Promise<void> {
  if (running.has(post.id)) return;
  running.add(post.id);
  try {
    await sendLike(post, options);
  } finally {
    running.delete(post.id);
  }
}

async function sendLike(post: SquareGoods, options: LikeOptions) {
  const { count = 'likeCount', onSignedOut = showSignInFirst, onFailed = showLikeFailure } = options;
  const ticket = beginAccountSessionRead();
  const session = await readSession().catch(() => 'unreadable' as const);
  if (session === 'unreadable') return;
  if (!session?.loginToken) return onSignedOut();

  const show = (is_like: boolean, likes: SquareGoods['likeCount'], viewUser: SquareGoods['viewUser']) =>
    squareChanges.emit('changed', { id: post.id, fields: { is_like, likeCount: likes, like_num: likes, viewUser } });
  const showToggled = () =>
    show(!post.is_like, moveCount(post[count], post.is_like ? -1 : 1), toggledLikers(post, session.avatar));

  showToggled();
  try {
    await likeSquareGoods({ id: post.id, token: session.loginToken });
    // Once more: a load that ran meanwhile may have brought the old state back.
    if (isAccountSessionReadCurrent(ticket)) showToggled();
  } catch (error) {
    if (!isAccountSessionReadCurrent(ticket)) return;
    show(post.is_like, post[count], post.viewUser);
    onFailed(error, '点赞失败');
  }
}

function toggledLikers({ is_like, viewUser }: SquareGoods, avatar: string): SquareGoods['viewUser'] {
  if (!avatar) return viewUser;
  const likers = viewUser.latestUserAvatar;
  return {
    latestUserAvatar: is_like
      ? likers.filter(({ src }) => src !== avatar)
      : [...likers, { src: avatar, appearance: null }],
  };
}
