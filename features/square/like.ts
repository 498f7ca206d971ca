import { accountSessionGuard, beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { createQueue } from '@/core/async';
import { type Deed, createDeeds } from '@/core/deeds';
import { createLoader } from '@/core/loading/loader';
import { toastEnd } from '@/ui/page/use-deeds';

import { likeSquareGoods } from './api';
import { squareChanges } from './changes';
import { askPost, tellPost } from './post';
import { moveCount } from './readings';
import type { SquareGoods } from './records';
import { showLikeFailure, showSignInFirst } from './toasts';

type LikeOptions = { onSignedOut?: () => void; onFailed?: (error: unknown, fallback: string) => void };

const FAILED = '点赞失败';
/** What the service says of a like given, and of one taken back. */
export const [LIKED, UNLIKED] = ['点赞成功', '已取消点赞'];

/** The likes of one post. The service toggles them, so after a lost answer only the post itself tells what it has. */
function createLikes(id: string) {
  const loader = createLoader<SquareGoods>(accountSessionGuard);
  // Its ends are told where the press was, whatever is on show by then.
  const deeds = createDeeds(() => {});

  async function readAgain() {
    await loader.load('quiet', (signal) => askPost(id, signal));
    const now = loader.get();
    if (now.is === 'ready' && !now.failed) tellPost(id, now.data);
  }

  return {
    readAgain,
    run: <Reply>(deed: Deed<Reply>) => {
      // No longer than it takes: whoever attends reads again whenever something ends unseen.
      const leave = deeds.attend(() => ({ get: loader.get, readAgain }));
      return deeds.run('like', deed).finally(leave);
    },
    isGiven: () => {
      const now = loader.get();
      return now.is === 'ready' && now.data.is_like;
    },
    inTurn: createQueue(),
    /** What the newest press wants, until the service has it. A failure takes the presses after it back too. */
    wish: null as boolean | null,
  };
}

const likesOf = new Map<string, ReturnType<typeof createLikes>>();

/** Likes a post or takes the like back: at once on every screen that shows it, and back again if that fails. */
export async function toggleLike(post: SquareGoods, options: LikeOptions = {}): Promise<void> {
  const { onSignedOut = showSignInFirst, onFailed = showLikeFailure } = options;
  const ticket = beginAccountSessionRead();
  const session = await readSession().catch(() => 'unreadable' as const);
  if (session === 'unreadable') return;
  if (!session?.loginToken) return onSignedOut();

  const { id, is_like, likes, viewUser } = post;
  const presses = likesOf.get(id) ?? createLikes(id);
  likesOf.set(id, presses);
  const wish = !is_like;
  // The second of two quick ones, with nothing drawn in between.
  if (presses.wish === wish) return;

  function show(fields: Pick<SquareGoods, 'is_like' | 'likes' | 'viewUser'>) {
    if (isAccountSessionReadCurrent(ticket)) squareChanges.emit('changed', { id, fields });
  }
  const showToggled = () =>
    show({
      is_like: wish,
      likes: moveCount(likes, is_like ? -1 : 1),
      viewUser: toggledLikers(post, session.avatar),
    });

  async function send(token: string) {
    try {
      return await likeSquareGoods({ id, token });
    } catch (error) {
      show({ is_like, likes, viewUser });
      throw error;
    }
  }

  /** The service toggles: a like from another device that had not shown here yet is now gone. */
  const didOpposite = ({ msg }: { msg: string }) => msg === (wish ? UNLIKED : LIKED);

  // An answer may be long in coming: what is pressed meanwhile shows at once, and is sent after it.
  if (presses.wish !== null) showToggled();
  presses.wish = wish;
  const end = await presses.inTurn(async () => {
    if (presses.wish === null) return null;
    const run = () =>
      presses.run({
        prepare: async () => showToggled(),
        send: () => send(session.loginToken),
        take: (reply) => {
          if (didOpposite(reply)) void presses.readAgain();
          // Once more: a load that ran meanwhile may have brought the old state back.
          else if (presses.wish === wish) showToggled();
        },
        isDone: () => presses.isGiven() === wish,
        done: (reply) => (reply && didOpposite(reply) ? reply.msg : ''),
        failed: FAILED,
      });
    const ended = isAccountSessionReadCurrent(ticket) ? await run() : null;
    if (ended?.is !== 'done' || presses.wish === wish) presses.wish = null;
    return ended;
  });
  if (end?.is === 'done') toastEnd(end);
  else if (end) onFailed(end.error, FAILED);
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
