import { type Asked, Refusal, Said, fileAddress, fileAddresses, text, whole } from '../frame/calls.ts';
import { appConfig } from '../start/config-calls.ts';
import type { Calls, World } from '../world.ts';
import { createPacket } from './packets.ts';
import { type Poll, Visibility } from './posts.ts';
import { TOP_CARD } from './top-cards.ts';

const MOST_IMAGES = 9;
const MOST_OPTIONS = 5;
const LARGEST_VIDEO_MB = 50;

const listed = (value: unknown) => text(value).split(',').filter(Boolean);

function readPoll({ talvobody, talvolist }: Asked): Poll | undefined {
  const title = text(talvobody);
  if (!title) return undefined;
  const bodies = Array.isArray(talvolist) ? talvolist.map((option: Asked | null) => text(option?.body)) : [];
  if (bodies.length === 0 || bodies.length > MOST_OPTIONS || bodies.includes('')) {
    throw new Refusal(`投票应有 1 到 ${MOST_OPTIONS} 个选项`);
  }
  return { title, options: bodies.map((body) => ({ body, votes: 0 })), voters: new Set() };
}

function readPacket({ hongbaobody, hongbaonum }: Asked) {
  if (!text(hongbaobody)) return undefined;
  const amount = Number(text(hongbaobody));
  const shares = whole(hongbaonum);
  if (!(shares >= 1 && amount >= shares)) throw new Refusal('红包人均不能低于 1');
  return createPacket(amount, shares);
}

function readMedia(asked: Asked, coverSeed: number) {
  const [voc, vod] = [fileAddress(asked.voc), fileAddress(asked.vod)];
  return {
    images: fileAddresses(asked.images).slice(0, MOST_IMAGES),
    voice: voc ? { url: voc, seconds: Math.max(whole(asked.vocscend), 1) } : undefined,
    // Clients send no cover, and a feed card shows nothing of a video without one.
    video: vod ? { url: vod, cover: `/pictures/cover/${coverSeed}.svg` } : undefined,
  };
}

export function publishCalls({ signedIn }: Calls, { posts, topics, topCards, clock, wallet, levels }: World) {
  signedIn.post('/api/user/addAuth', (_, me) => ({
    is_add: me.settings.is_renzheng,
    is_add_voc: 1,
    is_add_vod: 1,
    is_add_web: 1,
    is_add_link: 1,
    is_add_cloud: 1,
    is_add_talvo: 1,
    is_add_hongbao: 1,
    up_size: LARGEST_VIDEO_MB,
    money: me.money,
  }));

  signedIn.post('/api/gift/my_daoju', (_, me) =>
    topCards.of(me).map(({ id }) => ({ id, gift_name: TOP_CARD.name, image: TOP_CARD.image })),
  );

  signedIn.post('/api/user/addNewGoods', (asked, me) => {
    if (!me.settings.is_renzheng) throw new Refusal('发帖需要实名认证');
    const content = text(asked.content);
    const media = readMedia(asked, posts.all.length);
    if (!content && media.images.length === 0 && !media.voice && !media.video) throw new Refusal('内容不能为空');
    if (content.length > appConfig.tiezi_zishu) throw new Refusal(`内容最多 ${appConfig.tiezi_zishu} 个字`);
    const price = whole(asked.price, text(asked.price) ? -1 : 0);
    if (price < 0) throw new Refusal('阅读金额无效');
    const visibility = whole(asked.type);
    if (!Object.values<number>(Visibility).includes(visibility)) throw new Refusal('可见范围无效');
    const card = topCards.of(me).find(({ id }) => id === whole(asked.daojuid));
    if (text(asked.daojuid) && !card) throw new Refusal('置顶卡不存在或已使用');
    const poll = readPoll(asked);
    const packet = readPacket(asked);

    // The last thing that can refuse, and the first that changes anything.
    if (packet) wallet.spend(me, packet.cents / 100, '发布帖子红包');
    if (card) topCards.useUp(card);
    const { id } = posts.add({
      author: me,
      at: clock.now(),
      content,
      ...media,
      visibility,
      price,
      poll,
      packet,
      isPinned: card !== undefined,
      topics: topics.filter((topic) => listed(asked.tags_ids).includes(String(topic.id))).slice(0, appConfig.huatishu),
      links: {
        webbody: text(asked.webbody),
        linkbody: text(asked.linkbody),
        cloudbody: text(asked.cloudbody),
        cloudbodypass: text(asked.cloudbodypass),
      },
    });
    levels.grow(me, '发布帖子', 20, 40);
    return new Said('发布成功', { id });
  });
}
