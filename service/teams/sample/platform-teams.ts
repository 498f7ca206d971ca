import { minutesAgo } from '../../frame/times.ts';
import type { People } from '../../people/people.ts';
import type { Party } from '../../people/person.ts';
import { clubs, player } from '../../tournaments/sample/teams.ts';
import type { Tournaments } from '../../tournaments/tournaments.ts';
import { MEMBER_LIMIT, type PlatformTeam, type Role, newTeam } from '../platform-teams.ts';
import { announcements, industries, intros, notes, regions, talk } from './platform-texts.ts';

const A_DAY = 24 * 60;

const roles: Role[] = ['captain', 'vice_captain', 'core', 'core'];
const ratings = ['S', 'A+', 'A', 'B+', 'B', ''];
const ranks = [1, 3, 0, 2, 8, 0, 4];

const pick = <T>(list: T[], index: number) => list[index % list.length]!;

/** Players who are in no club and play in no tournament. */
const newcomers = (first: number, length: number) => Array.from({ length }, (_, index) => player(5000 + first + index));

type Sketch = { id: number; name: string; avatar: string; players: Party[] };

/** The better known a team, the lower its `place`. */
function sketch({ id, name, avatar, players }: Sketch, place: number): PlatformTeam {
  const profile = {
    name,
    logo: avatar,
    cover: place % 3 === 2 ? '' : `/pictures/cover/${place + 40}.svg`,
    intro: pick(intros, place),
    industry: pick(industries, place),
    announcement: pick(announcements, place),
    region: pick(regions, place),
  };
  return {
    ...newTeam(id, profile, players[0]!, minutesAgo((900 - place * 19) * A_DAY)),
    rating: ratings[Math.floor(place / 8)] ?? '',
    matches: Math.max(180 - place * 4, 0),
    activity: place % 9 === 7 ? 0 : Math.round((126_000 - (place % 4) * 24_000) / (1 + place * 0.7)),
    members: players.map((who, row) => ({ who, role: roles[row] ?? 'member' })),
  };
}

function honorsOf({ id, members }: PlatformTeam, length: number, tournaments: Tournaments) {
  return Array.from({ length }, (_, index) => {
    const { name, projects } = pick(tournaments.all, id + index);
    const players = members.slice(index % 2, (index % 2) + (index % 4 ? 5 : 7)).map(({ who }) => who);
    return {
      id: id * 100 + index,
      tournament: name,
      project: projects[0]?.name ?? '',
      squad: { id: id * 10 + (index % 2), name: index % 2 ? '二队' : '一队', players },
      rank: pick(ranks, index),
      at: minutesAgo((9 + index * 23) * A_DAY),
    };
  });
}

/** The clubs of the tournaments, the ready player's team, and a rejected, a full, a small and a disbanded one. */
export function foundPlatformTeams(people: People, tournaments: Tournaments): PlatformTeam[] {
  const extra = (id: number, name: string, players: Party[], place: number) =>
    sketch({ id, name, avatar: `/pictures/avatar/${id}.svg`, players }, place);
  const others = (first: number, length: number) =>
    Array.from({ length }, (_, index) => people.byMobile(String(13_900_001_000 + first + index))!);

  const [nameless, wordy] = newcomers(0, 2) as [Party, Party];
  const friends = [
    people.named('小满不打野'),
    people.named('云川'),
    ...others(1, 10),
    { ...nameless, nickname: '' },
    { ...wordy, nickname: '今天也要早点睡但是先让我再打最后一局' },
  ];
  const own = extra(3101, '小满电竞', friends, 0);
  Object.assign(own, { rating: 'A', matches: 86, activity: 11_500, honors: honorsOf(own, 26, tournaments) });
  // A plain member, since a vice captain can't leave.
  own.members[1]!.role = 'member';
  own.members[2]!.role = 'vice_captain';
  own.applications = newcomers(10, 23).map((who, index) => ({
    id: 1 + index,
    who: index === 2 ? { ...who, nickname: '' } : who,
    message: pick(notes, index),
  }));
  own.messages = talk.map(([channel, speaker, content], index) => ({
    id: 1 + index,
    who: friends[speaker]!,
    channel,
    content,
    at: minutesAgo((talk.length - index) * 11),
  }));

  const rejected = extra(3102, '柚子官方战队', [...others(0, 1), ...others(11, 2)], 46);
  rejected.objection = '战队名称不能含有“官方”字样，请修改后重新提交。';

  const full = extra(3103, '百人大队', newcomers(100, MEMBER_LIMIT), 4);
  const small = extra(3104, '周末限定', newcomers(200, 2), 43);

  const disbanded = extra(3105, '昨日之星', newcomers(210, 7), 12);
  Object.assign(disbanded, { honors: honorsOf(disbanded, 4, tournaments), isDisbanded: true, members: [] });

  const known = clubs
    .map(sketch)
    .map((team, place) => ({ ...team, honors: honorsOf(team, 5 - (place % 6), tournaments) }));
  return [...known.slice(0, 2), own, full, ...known.slice(2), small, rejected, disbanded];
}
