import { Refusal, Said, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { claimedCents, drawShare } from './packets.ts';
import { type Post, hasBought, isInCircle, mayRead, noticePost, toggle } from './posts.ts';
import { claimRow, detailRecord, suggestionRow } from './records.ts';

const SUGGESTIONS = 4;
/** What clients take for "deleted". */
const DELETED = new Said(0, null);

export function postCalls({ signedIn }: Calls, { posts, circles, clock, wallet, notices }: World) {
  function readable(id: unknown, me: Person) {
    const post = posts.need(whole(id), me);
    if (!mayRead(post, me)) throw new Refusal('请先购买该帖子');
    return post;
  }

  /** Of the same topic first. A suggestion has no place for a price, so none that costs. */
  function suggestionsFor(post: Post, me: Person) {
    const isKin = (other: Post) => Number(other.topics.some((topic) => post.topics.includes(topic)));
    return posts
      .shownTo(me)
      .filter(
        (other) => other !== post && other.content && other.images.length > 0 && !other.price && !other.circle?.price,
      )
      .sort((one, other) => isKin(other) - isKin(one))
      .slice(0, SUGGESTIONS);
  }

  signedIn.post('/api/goods/goodsdetail', ({ id }, me, origin) => {
    const post = posts.find(whole(id), me);
    if (!post) return DELETED;
    post.views += 1;
    return { ...detailRecord(post, me, origin), tuijian: suggestionsFor(post, me).map(suggestionRow) };
  });

  signedIn.post('/api/user/likeGoods', ({ id }, me) => {
    const post = posts.need(whole(id), me);
    const { author } = post;
    const isLiked = toggle(post.likers, me);
    if (author !== me) {
      author.likes = Math.max(0, author.likes + (isLiked ? 1 : -1));
      if (isLiked) notices.send(author, { kind: 'zan', content: '', from: me, post: noticePost(post) });
    }
    return new Said(isLiked ? '点赞成功' : '已取消点赞');
  });

  signedIn.post('/api/goods/notinterested', ({ goods_id }, me) => {
    posts.need(whole(goods_id), me).hiddenFrom.add(me);
    return new Said('将不再向你展示该帖子');
  });

  signedIn.post('/api/user/buy_cate', ({ id }, me) => {
    const circle = circles.find((candidate) => candidate.id === whole(id));
    if (!circle) throw new Refusal('圈子不存在');
    if (circle.price && !circle.members.has(me)) {
      wallet.spend(me, circle.price, `加入圈子：${circle.name}`);
      wallet.earn(circle.owner, circle.price, `圈子收入：${circle.name}`);
      circle.members.add(me);
    }
    return new Said('已加入圈子');
  });

  signedIn.post('/api/user/buy_goods', ({ id }, me) => {
    const post = posts.need(whole(id), me);
    if (!isInCircle(post, me)) throw new Refusal('请先加入圈子');
    if (post.price && !hasBought(post, me)) {
      wallet.spend(me, post.price, '购买付费帖子');
      wallet.earn(post.author, post.price, '付费帖子收入');
      post.buyers.add(me);
    }
    return new Said('购买成功');
  });

  signedIn.post('/api/goods/do_vote', ({ id, index }, me) => {
    const { poll } = readable(id, me);
    const option = poll?.options[whole(index, -1)];
    if (!poll || !option) throw new Refusal('投票选项不存在');
    if (poll.voters.has(me)) throw new Refusal('已经投票过了');
    poll.voters.add(me);
    option.votes += 1;
    return new Said('投票成功');
  });

  function packetOf({ packet }: Post) {
    if (!packet) throw new Refusal('该帖子没有红包');
    return packet;
  }

  signedIn.post('/api/goods/open_hongbao', ({ id }, me) => {
    const post = readable(id, me);
    const packet = packetOf(post);
    if (packet.claims.some(({ person }) => person === me)) throw new Refusal('你已经领取过这个红包了');
    if (packet.claims.length >= packet.shares) throw new Refusal('来晚了，红包已经被领完');
    if (!post.comments.some(({ author }) => author === me)) throw new Refusal('评论帖子后才能领取红包');
    const money = drawShare(packet, me, clock.now()).cents / 100;
    wallet.earn(me, money, `领取红包：${post.author.nickname}`);
    return new Said('领取成功', { money });
  });

  signedIn.post('/api/goods/hongbao_ling_list', ({ id }, me) => {
    const packet = packetOf(readable(id, me));
    return { ling_list: packet.claims.map(claimRow), ling_total: claimedCents(packet) / 100 };
  });
}
