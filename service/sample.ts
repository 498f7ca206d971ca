import { minutesAgo } from './frame/times.ts';
import { findGift } from './gifts/gifts.ts';
import { type Conversation, type Message, markRead, write } from './messaging/conversations.ts';
import { chatSketches, comments, groupSketches, news } from './messaging/sample.ts';
import type { Person } from './people/people.ts';
import { ready } from './people/sample.ts';
import type { World } from './world.ts';

/** All that went on before anybody signed in. */
export function fillWorld(world: World) {
  const byName = new Map(world.people.all.map((person) => [person.nickname, person]));
  const who = (nickname: string) => byName.get(nickname)!;
  const members = ready.map(({ nickname }) => who(nickname));

  talk(world, who);
  befriend(world.people.all);
  world.people.all.forEach((person, index) => giveGifts(world, person, index));
  payOut(world, who('云川'));
  members.forEach((person, index) => remind(world, person, index));
}

type Line = { from: Person; said: string | (Pick<Message, 'content'> & Partial<Message>) };

/** A minute or two between the lines, the last one `ago` minutes ago. */
const writeAll = (conversation: Conversation, ago: number, lines: Line[]) =>
  lines.forEach(({ from, said }, index) => {
    const message = typeof said === 'string' ? { content: said } : said;
    const at = minutesAgo(ago + (lines.length - 1 - index) * 1.5);
    write(conversation, { ...message, from, at });
  });

function talk({ chats, groups }: World, who: (nickname: string) => Person) {
  const talks = [
    ...chatSketches.map(({ people, ago, lines }) => {
      const [one, other] = people.map(who) as [Person, Person];
      const begin = () => {
        const spoken = lines.map((line): Line => {
          const [speaker, said] = typeof line === 'string' ? [line[0], line.slice(2)] : line;
          return { from: speaker === '>' ? one : other, said };
        });
        writeAll(chats.between(one, other), ago, spoken);
      };
      return { ago, begin };
    }),
    ...groupSketches.map(({ owner, members, asking = [], ago, lines, ...plan }, index) => {
      const group = groups.found({ ...plan, owner: who(owner), approved: true });
      members.forEach((name, place) => groups.admit(group, who(name), 1, minutesAgo(9000 + place * 700)));
      asking.forEach((name, place) => groups.admit(group, who(name), 0, minutesAgo(35 + place * 400)));
      const begin = () => {
        writeAll(
          group,
          ago,
          lines.map(([name, said]) => ({ from: who(name), said })),
        );
        if (index % 2) for (const { person } of group.members) markRead(group, person);
      };
      return { ago, begin };
    }),
  ];
  // Whatever was said later has the higher number.
  for (const { begin } of talks.toSorted((one, other) => other.ago - one.ago)) begin();
}

function befriend(all: Person[]) {
  all.forEach((person, index) => {
    for (let step = 1; step <= 5 + (index % 9); step += 1) {
      const other = all[(index * 3 + step * step) % all.length]!;
      if (other !== person) person.follows.set(other.id, minutesAgo(40 + index * 35 + step * 800));
    }
  });
}

function giveGifts({ giftBox }: World, person: Person, index: number) {
  const box = giftBox(person);
  const counts = [9 + index * 7, index % 4, (index + 1) % 3, index % 7 === 1 ? 2 : 0];
  counts.forEach((count, position) => {
    if (!count) return;
    const gift = findGift(position + 1)!;
    box.received.set(gift.id, count);
    box.income += gift.price * count;
  });
  person.charm = box.income;
  if (index < 3) box.bag.set(1, 5).set(2, 1);
}

function payOut({ giftBox }: World, person: Person) {
  const box = giftBox(person);
  box.withdrawals = [
    { id: 4, amount: 50, way: 2, from: 'app', status: 0, remark: '', at: minutesAgo(300) },
    { id: 3, amount: 30, way: 2, from: 'h5', status: 3, remark: '', at: minutesAgo(4000) },
    { id: 2, amount: 100, way: 1, from: 'app', status: 2, remark: '银行卡号与姓名不一致', at: minutesAgo(9000) },
    { id: 1, amount: 80, way: 2, from: 'app', status: 1, remark: '', at: minutesAgo(21_000) },
  ];
}

/** Comments, likes and news wait for everybody who can sign in. */
function remind({ people, notices }: World, person: Person, index: number) {
  const fans = people.all.filter((fan) => fan.follows.has(person.id) && fan !== person);
  const waiting = [
    ...news.map(([title, content], place) => ({
      kind: 'xitong' as const,
      title,
      content,
      at: minutesAgo(50 + place * 2900),
    })),
    ...fans.flatMap((from, place) => {
      const post = { id: 501 + index, image: place % 3 ? `/pictures/photo/${index + 4}.svg` : '' };
      const at = minutesAgo(20 + place * 260);
      const content = comments[(place + index) % comments.length]!;
      return [
        { kind: 'zan' as const, content: '', from, post, at },
        ...(place % 2 ? [] : [{ kind: 'ping' as const, content, from, post, at: at - 90 }]),
      ];
    }),
  ];
  for (const notice of waiting.toSorted((one, other) => one.at - other.at)) notices.add(person, notice);
}
