import { levelOf } from '../people/experience.ts';
import type { Person } from '../people/person.ts';
import { appearanceOf } from '../people/profile.ts';
import type { Claim } from './packets.ts';
import { type Comment, type Post, type Topic, hasBought, isInCircle, likesOf, mayRead } from './posts.ts';
import { moderators, notables } from './sample/sketches.ts';

const LIKERS_SHOWN = 4;

const flag = (isOn: boolean) => (isOn ? 1 : 0);
const html = (typed: string) => typed && `<p>${typed.replaceAll('\n', '<br>')}</p>`;

export const topicRow = ({ id, title, color }: Topic) => ({ id, title, color });

const authorFields = (author: Person) => ({
  user_id: author.id,
  userName: author.nickname,
  userAvatar: author.avatar,
  appearance: appearanceOf(author),
  sex: author.sex,
  lv: levelOf(author),
  vip: flag(author.vip > 0),
  vip_lv: author.vip || '',
  is_dav: flag(notables.includes(author.nickname)),
  is_manage_normal: flag(moderators.includes(author.nickname)),
  city: author.city,
});

const likerRow = (liker: Person) => ({ id: liker.id, src: liker.avatar, appearance: appearanceOf(liker) });

const commonFields = (post: Post, me: Person | null) => ({
  id: post.id,
  ...authorFields(post.author),
  date: post.at,
  label: post.topics.map(topicRow),
  address: post.place?.address ?? '',
  lat: post.place?.lat ?? '',
  cate_id: post.circle?.id ?? 0,
  is_buy: flag(hasBought(post, me)),
  is_ding: flag(post.isPinned),
  is_tuijian: flag(post.isRecommended),
  is_like: flag(me !== null && post.likers.has(me)),
  viewUser: {
    latestUserAvatar: [...post.likers].toReversed().slice(0, LIKERS_SHOWN).map(likerRow),
  },
});

const contentFields = ({ content, images, voice, video }: Post) => ({
  content: html(content),
  mainImage: images,
  voc: voice?.url ?? '',
  vocscend: voice?.seconds ?? 0,
  vod: video?.url ?? '',
  vod_img: video?.cover ?? '',
});

const toolFields = ({ links, poll, packet }: Post) => ({
  ...links,
  ...(poll && {
    talvobody: poll.title,
    talvolist: poll.options.map(({ body, votes }) => ({ body, zhi: votes })),
    talvolist_num: poll.options.reduce((sum, { votes }) => sum + votes, 0),
  }),
  ...(packet && { hongbaobody: packet.cents / 100, hongbaonum: packet.shares }),
});

/** A paid post's row brings its content along: clients show it after a purchase without asking again. */
export const listRecord = (post: Post, me: Person | null) => ({
  ...commonFields(post, me),
  ...contentFields(post),
  price_is: post.price,
  likeCount: likesOf(post),
  commentCount: post.comments.length,
  collectionCount: post.views,
  ...(post.circle && {
    paramcate_id: 0,
    grouptitle: post.circle.name,
    grouptitle_sub: post.circle.about,
    groupimg: post.circle.image,
  }),
});

export const detailRecord = (post: Post, me: Person, origin: string) => ({
  ...commonFields(post, me),
  ...(mayRead(post, me) && { ...contentFields(post), ...toolFields(post) }),
  price: post.price,
  quan_buy: flag(isInCircle(post, me)),
  quan_name: post.circle?.name,
  quan_price: post.circle?.price,
  like_num: likesOf(post),
  ping_num: post.comments.length,
  view_num: post.views,
  share_url: `${origin}/circle/details?id=${post.id}`,
  share_title: `${post.author.nickname}的动态`,
  share_sub: mayRead(post, me) ? [...post.content].slice(0, 40).join('') : '',
});

export const suggestionRow = (post: Post) => ({
  id: post.id,
  images: post.images[0],
  content: html(post.content),
  city: post.author.city,
  view_num: post.views,
  like_num: likesOf(post),
});

export const commentRow = (comment: Comment, post: Post, me: Person) => ({
  id: comment.id,
  user_id: comment.author.id,
  fa_user_id: post.author.id,
  ziji_id: me.id,
  nickname: comment.author.nickname,
  avatar: comment.author.avatar,
  city: comment.author.city,
  to_name: comment.toName,
  content: html(comment.content),
  create_time: comment.at,
  is_like: flag(comment.likers.has(me)),
  like_num: comment.likers.size,
  is_ding: flag(comment.isPinned),
});

export const claimRow = ({ person, cents, at }: Claim) => ({
  id: person.id,
  avatar: person.avatar,
  nickname: person.nickname,
  create_time: at,
  money: cents / 100,
});
