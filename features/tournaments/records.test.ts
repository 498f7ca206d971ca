/*
 * Checks that the bootstrap reader yields complete objects, and projects joined to their games,
 * from broken or sparse replies.
 */
import { normalizeTournamentBootstrap } from './records';

it('makes something complete of any reply', () => {
  for (const reply of [null, { info: null, games: [null], categories: 'none' }]) {
    const { info, games, categories } = normalizeTournamentBootstrap(reply);
    expect(info).toMatchObject({ name: '', description: '', pic: '' });
    expect([games, categories]).toEqual([[], []]);
  }
});

it('joins projects to games by the text of their ids, and fills in what a project leaves out', () => {
  const { categories } = normalizeTournamentBootstrap({
    games: [
      { comp_game_id: '7', music_name: 'old' },
      { comp_game_id: 7, music_name: 'new' },
      { music_name: 'without id' },
    ],
    categories: [
      { category_id: 1, comp_game_id: 7, participation_mode_config: '', signup_pricing_mode: 'per_person' },
      { category_id: 2 },
      { category_id: 3, comp_game_id: 8 },
    ],
  });
  // '7' and 7 are one id, and the later game wins. A project without a game id meets the game
  // without one, and 8 matches nothing.
  expect(categories.map((project) => project.game?.music_name)).toEqual(['new', 'without id', undefined]);
  // An empty participation_mode_config counts as left out and becomes 'online', while a given
  // pricing mode is kept.
  expect(categories[0]).toMatchObject({ participation_mode_config: 'online', signup_pricing_mode: 'per_person' });
  expect(categories[1]).toMatchObject({ signup_pricing_mode: 'legacy', signup_model: '' });
});
