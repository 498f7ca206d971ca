import { pick } from '../../art/shapes.ts';
import { minutesAgo } from '../../frame/times.ts';
import type { People } from '../../people/people.ts';
import type { Party } from '../../people/person.ts';
import { player } from '../../tournaments/sample/teams.ts';
import { gameOfProject, type Project, type Tournaments } from '../../tournaments/tournaments.ts';
import { type GameRecords, createGameRecords } from '../game-records.ts';
import type { Profile, Seat, TemporaryTeam } from '../temporary-teams.ts';

type Plan = Profile & {
  project: number;
  /** Nicknames, the captain's first; a number is a player without an account. */
  members: (string | number)[];
  applicants?: string[];
  isSubmitted?: boolean;
};

const PLAYER = '小满不打野';

/** The ready player leads the first two, plays in the third, has applied to the fourth and is new to the fifth. */
const plans: Plan[] = [
  {
    project: 3031,
    name: '周末不加班',
    logo: '/pictures/crest/0.svg',
    intro: '周五晚上八点集合练两把，周六正式开打。缺一位能指挥的辅助，心态好比段位高重要，输了一起吃夜宵。',
    members: [PLAYER, '云川', '柚子汽水', '一颗薄荷糖', '慢半拍的长颈鹿先生今天也在努力上分'],
    applicants: ['北岛来信', '九月', '林深'],
  },
  {
    project: 3091,
    name: '凌晨三点的峡谷',
    logo: '/pictures/crest/4.svg',
    intro: '越夜越精神。',
    members: [PLAYER, '夜航船', '北岛来信', '星野', '拾光'],
    isSubmitted: true,
  },
  {
    project: 3071,
    name: '落地先找三级头',
    logo: '',
    intro: '不刚枪，只进圈。\n捡到空投归队长。',
    members: ['满船星河', PLAYER, '鹿鸣'],
  },
  {
    project: 3121,
    name: '在我电脑上是好的',
    logo: '/pictures/crest/10.svg',
    intro: '',
    members: ['云川', '老陈不老', '江晚吟'],
    applicants: [PLAYER],
  },
  {
    project: 3131,
    name: '小龙虾要微辣',
    logo: '/pictures/crest/1.svg',
    intro: '长沙本地车队，还差两位，外地的朋友来了包一顿夜宵。',
    members: [900, 901, 902],
  },
];

export function foundTemporaryTeams(people: People, tournaments: Tournaments): TemporaryTeam[] {
  let lastSeat = 100;
  const seat = (who: string | number): Seat => ({
    id: ++lastSeat,
    player: typeof who === 'number' ? player(who) : people.named(who),
    since: minutesAgo(3000 - (lastSeat % 100) * 90),
  });

  return plans.map(({ project: id, members: names, applicants = [], isSubmitted = false, ...profile }, index) => {
    const tournament = tournaments.all.find(({ projects }) => projects.some((project) => project.id === id))!;
    const members = names.map(seat);
    return {
      id: index + 1,
      ...profile,
      tournament,
      project: tournament.projects.find((project) => project.id === id)!,
      captain: members[0]!.player,
      members,
      applications: applicants.map(seat),
      isSubmitted,
    };
  });
}

const PEACE = 4;
const lanes = ['中路', '打野', '游走', '对抗路', '发育路'];
const duties = ['指挥', '突击手', '狙击手', '医疗兵'];
const texts = [
  '上赛季打了三百多场，胜率六成出头。常用位置之外也能补位，晚上和周末都在线。',
  '打过两届网吧赛，最好成绩是四强。有麦，听指挥。',
  '最近二十场赢了十四场，不挂机，不抢位置。',
];

/** In turn: with pictures, with a text only, with pictures again, and none. */
export function keepGameRecords(teams: TemporaryTeam[]): GameRecords {
  const records = createGameRecords();

  function keep(who: Party, project: Project, place: number) {
    const isShooter = project.game === PEACE;
    records.save(who, project.game, {
      images: place % 2 ? [] : [0, 1, 2].map((shot) => `/pictures/cover/${who.id + shot}.svg`),
      text: pick(texts, who.id),
      standing: {
        role: pick(isShooter ? duties : lanes, place),
        nickname: who.nickname.slice(0, 4) + pick(['ovo', '带飞', 'Zz'], who.id),
        level: pick(gameOfProject(project).skills, who.id),
        mmr: 1500 + ((who.id * 137) % 900),
        kd: isShooter ? (20 + (who.id % 30)) / 10 : null,
      },
    });
  }

  for (const { members, applications, project } of teams) {
    for (const [place, seat] of [...members, ...applications].entries()) {
      if (place % 4 !== 3) keep(seat.player, project, place);
    }
  }
  return records;
}
