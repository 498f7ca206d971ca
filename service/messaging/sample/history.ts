import { minutesAgo } from '../../frame/times.ts';
import { type People, isReadyAccount } from '../../people/people.ts';
import type { Person } from '../../people/person.ts';
import { type Chats, type Conversation, type Message, markRead, write } from '../conversations.ts';
import type { Groups } from '../groups.ts';
import type { Notices } from '../notices.ts';
import { chatSketches, comments, groupSketches, news } from './sketches.ts';

type Line = { from: Person; said: string | (Pick<Message, 'content'> & Partial<Message>) };

/** A minute or two between the lines, the last one `ago` minutes ago. */
const writeAll = (conversation: Conversation, ago: number, lines: Line[]) =>
  lines.forEach(({ from, said }, index) => {
    const message = typeof said === 'string' ? { content: said } : said;
    const at = minutesAgo(ago + (lines.length - 1 - index) * 1.5);
    write(conversation, { ...message, from, at });
  });

/** All that was said before anybody signed in. */
export function talk({ named: who }: People, chats: Chats, groups: Groups) {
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
    ...groupSketches.map(({ owner, members, asking = [], refused = [], ago, lines, ...plan }, index) => {
      const group = groups.found({ ...plan, owner: who(owner), approved: true });
      members.forEach((name, place) => groups.admit(group, who(name), 1, minutesAgo(9000 + place * 700)));
      asking.forEach((name, place) => groups.admit(group, who(name), 0, minutesAgo(35 + place * 400)));
      refused.forEach((name) => groups.admit(group, who(name), 2, minutesAgo(4000)));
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

/** Comments, likes and news wait for everybody who can sign in. */
export function remindAll(people: People, notices: Notices) {
  people.all.filter(isReadyAccount).forEach((person, index) => remind(people, notices, person, index));
}

function remind(people: People, notices: Notices, person: Person, index: number) {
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
