/**
 * Rooms 101 to 124 are live, the hottest first. Seat 0 is the owner's and the last one the boss's.
 *
 * 101  The full stage, owned by 柚子汽水; 小满不打野 is a host. 30 members, three in the queue, 14 lines of every
 *      kind. Seat 1 a host, 3 sealed, 4 away, 5 the longest name, 6 no picture, 7 locked, 8 free, 9 the boss.
 * 102  Owned by 北岛来信; 小满不打野 is an admin, like 拾光 on seat 2. From here on: seats 1 to 7, of which 1 and 2
 *      are taken, and the boss seat 8, which the owner gives to an applicant after 10 s.
 * 103  A music room whose owner, 星野, is heard.
 * 104  A title longer than its line.
 * 106  No cover, no background, no announcement, no lines, an owner without a picture. Every sixth has no cover.
 * 125  云川's: approved and closed.
 * 126  蓝鲸电竞馆's: closed, its last revision refused.
 *
 * 云川 and 蓝鲸电竞馆 come in with an entrance effect.
 */
import { effectAddress } from '../../art/effects.ts';
import { minutesAgo } from '../../frame/times.ts';
import { findGift } from '../../gifts/gifts.ts';
import type { People } from '../../people/people.ts';
import type { Person } from '../../people/person.ts';
import { others } from '../../people/sample/people.ts';
import {
  type Room,
  type Rooms,
  addGift,
  backgrounds,
  bossSeatOf,
  createSeats,
  ownerSeatOf,
  roomTypes,
  sit,
} from '../rooms.ts';

const A_WEEK = 7 * 24 * 60;

/** The four types take turns. */
const shows: [title: string, notice: string][] = [
  ['峡谷夜话', '每晚八点开黑，缺位置直接上麦。老板位请先排麦，主持会按顺序安排。文明聊天，不刷屏，不发广告。'],
  ['深夜小酒馆', '说说今天的事，总有人在听。'],
  ['星野的晚安电台', '戴上耳机，点一首歌再睡。'],
  ['周末不打烊的超级欢乐派对现在就等你来', '你画我猜、谁是卧底，输了唱歌。'],
  ['五排车队集合', '钻石以上，缺辅助和打野。'],
  ['薄荷糖茶话会', ''],
  ['老歌放映厅', '只放十年前的歌。'],
  ['狼人杀新手村', '不贴脸，不场外，新手随便问。'],
  ['萌新上分互助', '输了不怪人，赢了一起夸。'],
  ['下班后的客厅', '不聊工作，聊什么都行。'],
  ['夜航船电台', '给还没睡的人。'],
  ['三分糖游乐场', '接歌、绕口令、真心话。'],
  ['青训复盘室', '带着录像来，一局一局讲。'],
  ['笑点很低俱乐部', '带一个笑话当门票。'],
  ['白桃点歌台', '公屏打歌名，按顺序唱。'],
  ['剧本杀拼车', '六人本，还差两位。'],
  ['落地成盒研究所', '今晚的目标是活过第一个圈。'],
  ['同城饭搭子', '报上城市，找人一起吃火锅。'],
  ['吉他弹唱角', '跑调也有掌声。'],
  ['猜歌大作战', '听前奏抢答，十题一轮。'],
  ['海边开黑小屋', '娱乐局，不看战绩。'],
  ['找个固定队友', '说说位置和在线时间。'],
  ['自习室白噪音', '安静陪伴，整点休息十分钟。'],
  ['长颈鹿故事会', '每人讲一段，接不上的受罚。'],
];

const smallTalk = ['晚上好呀', '刚下班，来坐一会儿', '今天人好多', '房主声音真好听', '带我一个', '哈哈哈哈哈'];

export function openSampleRooms(rooms: Rooms, people: People) {
  const regulars = others.map(({ nickname }) => people.named(nickname));
  const { named } = people;
  named('云川').entranceEffect = { name: '冲天火箭', url: effectAddress('rocket') };
  named('蓝鲸电竞馆').entranceEffect = { name: '荣耀王冠', url: effectAddress('crown') };

  const approved = (owner: Person, index: number, title: string, notice: string) =>
    rooms.add({
      owner,
      title,
      notice,
      type: roomTypes[index % roomTypes.length]!.title,
      image: index % 6 === 5 ? '' : `/pictures/cover/${40 + index}.svg`,
      background: notice && backgrounds[index % backgrounds.length]!.image,
      appliedAt: minutesAgo(A_WEEK),
    });

  const stamp = (from: Person, minutes: number) => ({ id: rooms.nextNumber(), from, at: minutesAgo(minutes) });

  function goLive(room: Room, guests: Person[]) {
    room.isLive = true;
    for (const person of [room.owner, ...guests]) {
      room.members.set(person, { person, connections: new Set(), isRegular: true, isAway: false });
    }
    sit(room, ownerSeatOf(room), room.owner);
    ownerSeatOf(room).isMicOn = true;
  }

  function fillStage(room: Room) {
    room.seats = createSeats(8);
    goLive(room, regulars.slice(1));
    const stage = ['北岛来信', '星野', '拾光', '沈知夏', '慢半拍的长颈鹿先生今天也在努力上分', '一颗薄荷糖'].map(named);
    stage.forEach((person, index) => sit(room, room.seats[index + 1]!, person));
    sit(room, bossSeatOf(room), named('老陈不老'));
    for (const index of [1, 2]) room.seats[index]!.isMicOn = true;
    room.seats[7]!.isLocked = true;
    room.hosts.add(named('北岛来信')).add(named('小满不打野'));
    room.admins.add(named('夜航船'));
    room.sealed.add(named('拾光'));
    room.muted.add(named('不吃香菜'));
    room.members.get(named('沈知夏'))!.isAway = true;
    room.queue = [
      { person: named('鹿鸣'), at: minutesAgo(65) },
      { person: named('青柠'), at: minutesAgo(12) },
      { person: named('九月'), at: minutesAgo(0) },
    ];

    let minutes = 15;
    const next = (name: string) => stamp(named(name), (minutes -= 1));
    const say = (name: string, content: string, type: 'text' | 'image' | 'system' = 'text') =>
      room.lines.push({ ...next(name), type, content });
    const enter = (name: string) => room.lines.push({ ...next(name), type: 'entry' });
    const give = (name: string, to: string, giftId: number, count: number) =>
      addGift(room, { ...next(name), type: 'gift', to: named(to), gift: findGift(giftId)!, count });
    say('柚子汽水', '开播啦，今晚冲王者');
    enter('星野');
    give('老陈不老', '柚子汽水', 7, 5);
    give('山海', '北岛来信', 4, 1);
    say('柚子汽水', '请文明聊天，谨防诈骗', 'system');
    enter('云川');
    say('北岛来信', '欢迎新来的朋友，想上老板位的先排麦');
    say('南风知我意', '刚才那波团战其实可以先拉开等技能，对面打野没有闪现，我们守住高地再反打就赢了，下一把再试试。');
    say('阿布布', '/pictures/sticker/3.svg', 'image');
    give('老陈不老', '星野', 2, 66);
    say('星野', '谢谢老板的比心！');
    enter('慢半拍的长颈鹿先生今天也在努力上分');
    say('一颗薄荷糖', '下一把带我一个');
    say('柚子汽水', '还有一个空位，想聊的直接上麦');
  }

  function gather(room: Room, index: number) {
    const guests = Array.from(
      { length: 3 + (index % 7) },
      (_, step) => regulars[(index + step + 1) % regulars.length]!,
    );
    goLive(room, guests);
    room.acceptsApplicants = true;
    guests.slice(0, 2).forEach((person, step) => sit(room, room.seats[step + 1]!, person));
    if (!room.notice) return;
    guests.slice(0, 3).forEach((person, step) => {
      const content = smallTalk[(index + step) % smallTalk.length]!;
      room.lines.push({ ...stamp(person, 6 - step), type: 'text', content });
    });
  }

  const [, second, music] = shows.map(([title, notice], index) => {
    const room = approved(regulars[index]!, index, title, notice);
    if (index === 0) fillStage(room);
    else gather(room, index);
    room.heat += Math.round(9800 * 0.84 ** index);
    return room;
  });
  second!.admins.add(named('小满不打野')).add(named('拾光'));
  music!.playsTune = true;

  approved(named('云川'), 24, '云川的打野课堂', '每晚八点讲一个英雄，有问题上麦问。');
  const venue = approved(named('蓝鲸电竞馆'), 27, '蓝鲸赛后茶馆', '线下赛打完，来这里接着聊。');
  venue.revision = {
    id: rooms.nextNumber(),
    title: '蓝鲸充值八折',
    notice: '到店充值享八折，详情加群。',
    image: venue.image,
    status: 'rejected',
    reason: '房间名称和公告不能包含广告信息',
    at: minutesAgo(600),
  };
}
