import { normalizeTournamentBootstrap } from '@/features/tournaments/records';

import { firstChoiceOf, isStillOpen, offersSquadSignup, parseGameItemsParam, teamOptionsOf } from './rules';

const END = 2_000_000_000;
const open = { signup_status: 'open', type: 2, signup_model: 'legacy_team' };

const tournamentWith = (...more: object[]) =>
  normalizeTournamentBootstrap({
    info: open,
    games: [1, 2, 3].map((comp_game_id) => ({ comp_game_id, music_name: comp_game_id < 3 ? '游戏' : '' })),
    categories: [
      { ...open, category_id: 11, comp_game_id: 1, signup_end_time: END },
      { ...open, category_id: 21, comp_game_id: 2 },
      { ...open, category_id: 22, comp_game_id: 2, signup_lock_status: 1 },
      { ...open, category_id: 31, comp_game_id: 3 },
      ...more,
    ],
  });

afterEach(() => jest.restoreAllMocks());

test.each([
  ['', []],
  ['%E0%A4%A', []],
  ['{"comp_game_id":1}', []],
  [encodeURIComponent('[null,{"comp_game_id":1,"music_name":{}},{"comp_game_id":2,"music_name":"棋"}]'), ['', '棋']],
])('the games of a link %j are named %j', (param, names) => {
  expect(parseGameItemsParam(param).map((game) => game.music_name)).toEqual(names);
});

test.each([
  ['', ['1', '2'], { gameId: '1', projectIds: [] }],
  ['21', ['2'], { gameId: '2', projectIds: ['21'] }],
  ['22', [], { gameId: '', projectIds: [] }],
])('a link to the project %j offers the games %j', (categoryId, games, choice) => {
  const options = teamOptionsOf(tournamentWith(), categoryId);
  expect(options.games.map((game) => game.comp_game_id)).toEqual(games);
  expect(firstChoiceOf(options, categoryId)).toEqual(choice);
});

test('a choice is judged by the time of the press', () => {
  const tournament = tournamentWith();
  const choice = { gameId: '1', projectIds: ['11'] };
  const now = jest.spyOn(Date, 'now').mockReturnValue(END * 1000 - 1);
  expect(isStillOpen(tournament, choice)).toBe(true);
  now.mockReturnValue(END * 1000);
  expect(isStillOpen(tournament, choice)).toBe(false);
});

test.each([
  [{}, true],
  [{ signup_lock_status: 1 }, false],
  [{ signup_status: 'closed' }, false],
  [{ type: 1 }, false],
])('a squad project with %j is offered: %s', (fields, isOffered) => {
  expect(offersSquadSignup(tournamentWith({ ...open, signup_model: 'platform_squad', ...fields }))).toBe(isOffered);
});
