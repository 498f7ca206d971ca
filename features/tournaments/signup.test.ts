import { normalizeTournamentBootstrap, readListItem } from './records';
import { canSignupHomeTournament, formatTournamentFee, getLegacyTeamSignupOptions, signupOf } from './signup';

const NOW = Date.UTC(2026, 5, 1);
const hour = 3600;
const now = NOW / 1000;
const window = { signup_start_time: now - hour, signup_end_time: now + hour };

it.each([
  ['inside its window', { signup_status: ' Open ', ...window }, 'open'],
  ['open without any time', { signup_status: 'open' }, 'open'],
  ['another status inside the window', { signup_status: 'pending', ...window }, 'closed'],
  ['no status and only one end known', { signup_start_time: now - hour }, 'closed'],
  ['no status and both ends known', window, 'open'],
  ['the window in milliseconds', { signup_start_time: NOW - 1, signup_end_time: String(NOW + 1) }, 'open'],
  ['at the very end', { signup_status: 'open', signup_end_time: now }, 'closed'],
  ['before the start', { signup_status: 'open', signup_start_time: now + 1 }, 'soon'],
  ['the match times where the signup has none', { start_time: now - hour, end_time: now + hour }, 'open'],
  ['an empty start, which is no missing one', { ...window, signup_start_time: '', start_time: now - hour }, 'closed'],
  ['a cancelled squad project', { signup_model: 'platform_squad', cancellation_status: 'done', ...window }, 'closed'],
  [
    'a squad project with 0 for not cancelled',
    { signup_model: 'platform_squad', cancellation_status: 0, ...window },
    'open',
  ],
  ['a cancelled project of another kind', { signup_model: 'free', cancellation_status: 'done', ...window }, 'open'],
  ['nothing', null, 'closed'],
  ['another status before the start', { signup_status: 'upcoming', signup_start_time: now + 1 }, 'soon'],
  ['read before the start, which has passed since', { signup_status: 'upcoming', ...window }, 'soon'],
  ['shut, with the matches still to come', { signup_status: 'closed', start_time: now + 1 }, 'closed'],
  [
    'over, with the matches still to come',
    { signup_status: 'open', signup_end_time: now, start_time: now + 1 },
    'closed',
  ],
  [
    'cancelled before the start',
    { signup_model: 'platform_squad', cancellation_status: 'done', signup_start_time: now + 1 },
    'closed',
  ],
])('knows where the signup stands: %s', (_, record, signup) => {
  expect(signupOf(record && readListItem(record), NOW)).toBe(signup);
});

it('offers no signup on what has ended, though its window is open', () => {
  expect(canSignupHomeTournament(readListItem({ comp_id: '7', signup_status: 'open', event_status: 'running' }))).toBe(
    true,
  );
  expect(canSignupHomeTournament(readListItem({ comp_id: 7, signup_status: 'open', event_status: 'ended' }))).toBe(
    false,
  );
  expect(canSignupHomeTournament(readListItem({ comp_id: 0, signup_status: 'open' }))).toBe(false);
});

it('keeps the projects that take a team made for the tournament, and their games', () => {
  const project = { type: '2', signup_model: 'legacy_team', signup_status: 'open', comp_game_id: 1 };
  const categories = [
    { ...project, category_id: 1 },
    { ...project, category_id: 2, signup_lock_status: '1', comp_game_id: 2 },
    { ...project, category_id: 3, signup_model: 'platform_squad', comp_game_id: 3 },
  ];
  const games = [1, 2, 3].map((id) => ({ comp_game_id: String(id) }));
  const bootstrap = normalizeTournamentBootstrap({ info: { signup_status: 'open' }, categories, games });
  const options = getLegacyTeamSignupOptions(bootstrap);
  expect(options.categories.map((open) => open.category_id)).toEqual(['1']);
  expect(options.games.map((game) => game.comp_game_id)).toEqual(['1']);
  expect(getLegacyTeamSignupOptions({ ...bootstrap, loading: true }).categories).toEqual([]);
});

it.each([
  ['0', '队', '免费'],
  ['20', '人', '20 钻石 / 人'],
  [20, '', '20 钻石'],
  ['020', '', '费用待确认'],
  [1.5, '', '费用待确认'],
  [null, '', '费用待确认'],
])('writes a fee of %p', (fee, unit, text) => {
  expect(formatTournamentFee(fee, unit)).toBe(text);
});
