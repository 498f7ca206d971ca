import { Refusal, Said, page, text, whole } from '../frame/calls.ts';
import { dayText } from '../frame/times.ts';
import { LONGEST_NAME } from '../people/profile.ts';
import type { Calls, World } from '../world.ts';
import { PAGE_SIZE, type Post, noticePost, toggle } from './posts.ts';
import { commentRow } from './records.ts';

const LONGEST_COMMENT = 500;
/** Of one comment, the newest: clients draw them all at once. */
const MOST_REPLIES = 300;

function commentOf(post: Post | undefined, id: unknown) {
  const comment = post?.comments.find((candidate) => candidate.id === whole(id));
  if (!comment) throw new Refusal('评论不存在或已删除');
  return comment;
}

export function commentCalls({ signedIn }: Calls, { posts, clock, notices, levels }: World) {
  signedIn.post('/api/index/goodsCommentList', (asked, me) => {
    const post = posts.find(whole(asked.id), me);
    if (!post) return page([], asked, PAGE_SIZE);
    const shown = post.comments.filter(({ author }) => !me.blocked.has(author.id));
    const rows = shown
      .filter(({ parent }) => !parent)
      .sort((one, other) => Number(other.isPinned) - Number(one.isPinned))
      .map((comment) => ({
        ...commentRow(comment, post, me),
        child: shown
          .filter(({ parent }) => parent === comment)
          .slice(0, MOST_REPLIES)
          .map((reply) => commentRow(reply, post, me)),
      }));
    return page(rows, asked, PAGE_SIZE);
  });

  signedIn.post('/api/user/addGoodsComment', (asked, me) => {
    const post = posts.need(whole(asked.goods_id), me);
    const content = text(asked.content);
    if (!content || content.length > LONGEST_COMMENT) throw new Refusal(`评论应为 1 到 ${LONGEST_COMMENT} 个字`);
    if (post.author.blocked.has(me.id)) throw new Refusal('对方暂不接收你的评论');
    const answered = whole(asked.pid) ? commentOf(post, asked.pid) : undefined;
    const parent = answered?.parent ?? answered;
    const today = dayText(clock.now());
    const isFirstToday = !post.comments.some(({ author, at }) => author === me && dayText(at) === today);
    if (isFirstToday) levels.grow(me, '发表评论', 2, 10);
    const toName = text(asked.to_name).slice(0, LONGEST_NAME);
    const comment = posts.comment(post, { author: me, content, at: clock.now(), parent, toName });
    if (post.author !== me) notices.send(post.author, { kind: 'ping', content, from: me, post: noticePost(post) });
    return new Said('评论成功', [{ ...commentRow(comment, post, me), child: [] }]);
  });

  signedIn.post('/api/user/likeComment', ({ id }, me) => {
    const post = posts.all.find(({ comments }) => comments.some((comment) => comment.id === whole(id)));
    return new Said(toggle(commentOf(post, id).likers, me) ? '点赞成功' : '已取消点赞');
  });

  signedIn.post('/api/user/editcomment', ({ id, type, num, goods_id }, me) => {
    const post = posts.need(whole(goods_id), me);
    const comment = commentOf(post, id);
    if (type === 'del' && [comment.author, post.author].includes(me)) {
      post.comments = post.comments.filter((other) => other !== comment && other.parent !== comment);
      return new Said('评论已删除');
    }
    if (type !== 'top' || post.author !== me || comment.parent) throw new Refusal('你不能操作这条评论');
    comment.isPinned = whole(num) === 1;
    return new Said(comment.isPinned ? '评论已置顶' : '已取消置顶');
  });
}
