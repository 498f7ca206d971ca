import { recording } from '../../art/recordings.ts';
import { soundAddress } from '../../art/sounds.ts';
import { minutesAgo } from '../../frame/times.ts';
import type { Notices } from '../../messaging/notices.ts';
import { type People, isReadyAccount } from '../../people/people.ts';
import type { Person } from '../../people/person.ts';
import { createPacket, drawShare } from '../packets.ts';
import type { Circle, NewPost, Post, Posts } from '../posts.ts';
import { longText, ownPosts, remarks, replies, smallTalk, topics } from './sketches.ts';

/** Where each kind of post is to be found. */
export const samplePosts = {
  ofPlayer: 501,
  ofCompanion: 502,
  pinned: 505,
  poll: 506,
  packet: 507,
  voice: 508,
  video: 509,
  paid: 510,
  discussed: 511,
  nineImages: 512,
  twelveImages: 513,
  links: 514,
  inPaidCircle: 515,
  tooDear: 516,
  emptyPacket: 517,
  inFreeCircle: 518,
  oneLine: 519,
};

type Sources = { people: People; notices: Notices; posts: Posts; circles: Circle[] };

const photos = (from: number, length: number) =>
  Array.from({ length }, (_, index) => `/pictures/photo/${from + index}.svg`);
const about = (...titles: string[]) => topics.filter(({ title }) => titles.includes(title));

export function foundCircles(people: People): Circle[] {
  const circle = (id: number, name: string, motto: string, price: number, founder: string): Circle => {
    const owner = people.named(founder);
    return { id, name, about: motto, price, owner, image: `/pictures/crest/${id}.svg`, members: new Set([owner]) };
  };
  return [
    circle(31, '青训笔记', '每周两篇职业思路拆解', 30, '林深'),
    circle(32, '深夜开黑团', '十二点以后也有人在', 0, '夜航船'),
  ];
}

/** In the order of `samplePosts`, from the pinned one on. */
function specialPosts({ people: { named }, circles: [paidCircle, freeCircle] }: Sources): Omit<NewPost, 'at'>[] {
  const votes = { 打野: 46, 中路: 31, 辅助: 58, 发育路: 17 };
  return [
    {
      author: named('蓝鲸电竞馆'),
      content: '本周六下午两点，城市水友赛开打。现场有解说、有奖品，观赛免费，欢迎来玩。',
      images: photos(101, 1),
      topics: about('赛事', '网吧探店'),
      place: { address: '武汉市洪山区 · 蓝鲸电竞馆', lat: 30.5 },
      isPinned: true,
      views: 128_400,
      otherLikes: 12_480,
    },
    {
      author: named('柚子汽水'),
      content: '和队友争了一晚上，请大家评评理。',
      topics: about('上分心得'),
      poll: {
        title: '哪个位置最影响胜负？',
        options: Object.entries(votes).map(([body, count]) => ({ body, votes: count })),
        voters: new Set(),
      },
      views: 18_400,
    },
    {
      author: named('云川'),
      content: '带的学员今天上王者了，发个红包一起高兴一下，评论就能领。',
      images: photos(12, 2),
      topics: about('福利'),
      packet: createPacket(88, 10),
      views: 31_700,
    },
    {
      author: named('星野'),
      content: '睡前哼一小段，祝大家明天连胜。',
      topics: about('好声音'),
      voice: { url: soundAddress(3, 12), seconds: 12 },
    },
    {
      author: named('鹿鸣'),
      content: '残局一打三，最后一枪我自己都没想到。',
      topics: about('高光时刻'),
      video: { url: recording.file, cover: '/pictures/cover/9.svg' },
      views: 23_600,
    },
    {
      author: named('风起时'),
      content: '指挥手册：前十分钟只盯三件事，兵线、龙的时间、对面打野最后出现的位置。',
      images: photos(20, 2),
      topics: about('今日战绩', '上分心得'),
      price: 18,
      views: 12_300,
    },
    { author: named('拾光'), content: longText, topics: about('上分心得', '新手'), views: 15_020, otherLikes: 860 },
    {
      author: named('沈知夏'),
      content: '线下赛的一天，九张图都装不下。',
      images: photos(102, 9),
      topics: about('赛事'),
    },
    {
      author: named('慢半拍的长颈鹿先生今天也在努力上分'),
      content: '整理了这一年的截图，每一张都有故事。',
      images: photos(30, 12).with(4, '/pictures/lost/1.svg'),
      topics: about('日常'),
    },
    {
      author: named('老陈不老'),
      content: '答应大家的键位设置和练习地图，都放在这里了。',
      topics: about('外设'),
      links: {
        webbody: 'https://example.com/videos/aim-practice',
        linkbody: 'https://example.com/guides/key-bindings',
        cloudbody: 'https://example.com/share/practice-maps',
        cloudbodypass: '8k2m',
      },
    },
    {
      author: named('林深'),
      content: '青训第一课：为什么职业选手总在兵线进塔之前离开。',
      topics: about('上分心得'),
      circle: paidCircle,
      price: 12,
      views: 10_800,
    },
    { author: named('唐宋'), content: '祖传残局棋谱，只卖给有缘人。', price: 99_999 },
    {
      author: named('三分糖'),
      content: '生日快乐，给自己，也给大家。',
      topics: about('福利'),
      packet: createPacket(20, 3),
    },
    {
      author: named('夜航船'),
      content: '凌晨一点，还有人在吗？三缺二。',
      topics: about('开黑招募'),
      circle: freeCircle,
    },
    { author: named('一颗薄荷糖'), content: '赢了。' },
  ];
}

/** The posts that the sample notices lead to, with the likes and comments that those tell of. */
function writeOwnPosts({ people, notices, posts }: Sources) {
  people.all.filter(isReadyAccount).forEach((author, index) => {
    const at = minutesAgo(9000 + index * 300);
    const post = posts.add({ author, at, content: ownPosts[index]!, images: photos(index + 4, 1), views: 300 + index });
    for (const { from } of notices.of(author, 'zan').toReversed()) post.likers.add(people.byId(from!.id)!);
    for (const { from, content, at: saidAt } of notices.of(author, 'ping').toReversed()) {
      posts.comment(post, { author: people.byId(from!.id)!, content, at: saidAt });
    }
  });
}

/** Spread over the time since the post was written; the author answers every fourth. */
function discuss(posts: Posts, post: Post, crowd: Person[], count: number) {
  const step = Math.floor((minutesAgo(1) - post.at) / (count + 1));
  for (let index = 0; index < count; index += 1) {
    const author = crowd[(post.id + index * 7) % crowd.length]!;
    const at = post.at + (index + 1) * step;
    const content = remarks[(post.id + index) % remarks.length]!;
    const likers = new Set(crowd.slice(0, (index * 5) % 7));
    const parent = posts.comment(post, { author, at, content, likers, isPinned: index === 20 });
    if (index % 4 !== 3) continue;
    const answer = (from: Person, to: Person, later: number) => {
      const said = replies[(post.comments.length + later) % replies.length]!;
      posts.comment(post, { author: from, at: at + later, content: said, parent, toName: to.nickname });
    };
    answer(post.author, author, 20);
    if (index % 8 === 3) answer(author, post.author, 45);
  }
}

function emptyPacket(posts: Posts, crowd: Person[]) {
  const post = posts.all.find(({ id }) => id === samplePosts.emptyPacket)!;
  crowd.slice(0, post.packet!.shares).forEach((author, index) => {
    const at = minutesAgo(1) + index;
    posts.comment(post, { author, at, content: '生日快乐！' });
    drawShare(post.packet!, author, at);
  });
}

export function writePosts(sources: Sources) {
  const { people, posts } = sources;
  const crowd = people.all.filter((person) => !isReadyAccount(person));
  const followed = crowd.filter(({ id }) => people.named('小满不打野').follows.has(id));
  const plainPosts = smallTalk.map(([topic, content], index) => ({
    author: index % 3 ? crowd[(index * 11) % crowd.length]! : followed[index % followed.length]!,
    content,
    topics: about(topic),
    images: photos(40 + index, [1, 0, 3, 0, 2, 0][index % 6]!),
  }));

  writeOwnPosts(sources);
  [...specialPosts(sources), ...plainPosts].forEach((sketch, index) => {
    const post = posts.add({
      at: minutesAgo(25 + index * 40 + index ** 2 * 9),
      views: 60 + ((index * 397) % 2400),
      isRecommended: index % 3 === 0,
      likers: new Set(crowd.slice(index % 9, (index % 9) + ((index * 5 + 6) % 19))),
      ...sketch,
    });
    discuss(posts, post, crowd, post.id === samplePosts.discussed ? 45 : (index * 3 + 2) % 7);
  });
  emptyPacket(posts, crowd);
}
