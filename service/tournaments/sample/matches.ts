import { pick } from '../../art/shapes.ts';
import { type Match, type Recording, type Side, type Tournament, winnerOf } from '../tournaments.ts';
import { dayTime, hoursFromNow, startedAt } from './times.ts';

type Sketch = Pick<Match, 'tournament' | 'project' | 'stage' | 'round' | 'sides' | 'status' | 'start'> & {
  group?: string;
};
type Add = (sketch: Sketch) => Match;

const SHOOTER = 3;
/** A hundred players on one island: nobody meets in pairs. */
const PEACE = 4;
const results: [number, number][] = [
  [2, 0],
  [2, 1],
  [1, 2],
  [2, 0],
  [0, 2],
];
const shooterResults: [number, number][] = [
  [13, 8],
  [11, 13],
  [13, 11],
  [13, 4],
  [9, 13],
];

/** Most are kept somewhere, some in two places, some nowhere. */
const recordings: (Recording['in'] | null)[] = [
  ['file'],
  ['stream'],
  null,
  ['elsewhere'],
  null,
  ['file', 'elsewhere'],
  null,
];

const EVENING = 19;
const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Every match of these tournaments, played as far as the service's start. */
export function playMatches([league, ...others]: Tournament[]): Match[] {
  const matches: Match[] = [];

  function add({ group = '', ...sketch }: Sketch): Match {
    const index = matches.length;
    const { sides, status, project, start } = sketch;
    const isBye = sides.includes(NOBODY);
    const isOver = status === 2;
    const minutes = 46 + ((index * 17) % 50);
    const places = isOver && !isBye ? pick(recordings, index) : null;
    const views = 300 + ((index * 7919) % 46_000);
    const result = pick(project.game === SHOOTER ? shooterResults : results, index);
    const match: Match = {
      ...sketch,
      id: 9001 + index,
      group,
      isBye,
      end: isOver ? start + minutes * MINUTE : 0,
      score: isBye || !status ? [0, 0] : isOver ? result : [1, index % 2],
      recording: places && { in: places, seconds: (minutes - 8) * MINUTE + (index % MINUTE), views },
    };
    matches.push(match);
    return match;
  }

  playLeague(league!, add);
  for (const tournament of others) {
    const [project] = tournament.projects;
    const hasBegun = tournament.dates.from < startedAt;
    if (hasBegun && project!.game !== PEACE) playCup(tournament, add);
  }
  return matches;
}

const NOBODY = '轮空';
const knockout = { id: 2, name: '淘汰赛' };

const pairings = [
  [
    [0, 1],
    [2, 3],
  ],
  [
    [0, 2],
    [3, 1],
  ],
  [
    [0, 3],
    [1, 2],
  ],
] as const;
/** When the groups play their last round, in hours from now. */
const lastRound = [-6, -4, -1, -1, 2, 4, 6, 8];
const groupName = (group: number) => `${'ABCDEFGH'[group]} 组`;

/** Eight groups whose last round is being played, then a cup of their winners. */
function playLeague(tournament: Tournament, add: Add) {
  const project = tournament.projects[0]!;
  const groups = { tournament, project, stage: { id: 1, name: '小组赛' } };
  pairings.forEach((pairs, round) => {
    lastRound.forEach((hours, group) => {
      const isLast = round === pairings.length - 1;
      const day = round * 2 - 5 + Math.floor(group / 4);
      const start = isLast ? hoursFromNow(hours) : dayTime(day, 13 + (group % 4) * 2);
      const status = !isLast || hours < -1 ? 2 : hours < 0 ? 1 : 0;
      for (const pair of pairs) {
        const sides = pair.map((place) => project.entries[group * 4 + place] ?? NOBODY) as [Side, Side];
        if (sides[0] === NOBODY) sides.reverse();
        add({ ...groups, round: `第 ${round + 1} 轮`, group: groupName(group), sides, status, start });
      }
    });
  });

  const finals = { tournament, project, stage: knockout, status: 0 as const };
  const undecided: [Side, Side] = ['', ''];
  const winner = (group: number) => `${groupName(group)}第一`;
  [0, 1, 2, 3].forEach((group) => {
    const sides: [Side, Side] = [winner(group), winner(7 - group)];
    add({ ...finals, round: '1/4 决赛', sides, start: dayTime(2, 15 + group * 2) });
  });
  add({ ...finals, round: '半决赛', sides: undecided, start: dayTime(4, 16) });
  add({ ...finals, round: '半决赛', sides: undecided, start: dayTime(4, EVENING) });
  add({ ...finals, round: '决赛', sides: undecided, start: 0 });
}

const cup = ['1/4 决赛', '1/4 决赛', '1/4 决赛', '1/4 决赛', '半决赛', '半决赛', '决赛'];

/** The first eight play for the cup; while the tournament runs, it has come to its first semi-final. */
function playCup(tournament: Tournament, add: Add) {
  const common = { tournament, project: tournament.projects[0]!, stage: knockout };
  const last = tournament.dates.to - 4 * HOUR;
  const quarters = dayTime(-1, EVENING);
  const isOver = tournament.dates.to < startedAt;
  const starts = isOver
    ? [2, 2, 2, 2, 1, 1, 0].map((nights) => last - nights * DAY)
    : [quarters, quarters, quarters, quarters, hoursFromNow(-0.5), hoursFromNow(2), last];

  const sides: Side[] = common.project.entries.slice(0, 8);
  cup.forEach((round, index) => {
    const status = isOver || index < 4 ? 2 : index === 4 ? 1 : 0;
    const pair: [Side, Side] = [sides[index * 2]!, sides[index * 2 + 1]!];
    const match = add({ ...common, round, sides: pair, status, start: starts[index]! });
    sides.push(winnerOf(match) ?? '');
  });
}
