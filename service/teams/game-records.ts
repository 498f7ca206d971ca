import type { Party } from '../people/person.ts';

/** How the game itself ranks a player. */
export type Standing = { role: string; nickname: string; level: string; mmr: number | null; kd: number | null };

/** What a player shows captains of one game. */
export type GameRecord = { images: string[]; text: string; standing: Standing | null };

export type GameRecords = ReturnType<typeof createGameRecords>;

export function createGameRecords() {
  const records = new Map<string, GameRecord>();
  const keyOf = (player: Party, game: number) => `${player.id} ${game}`;

  /** An empty one where the player has kept none. */
  const of = (player: Party, game: number): GameRecord =>
    records.get(keyOf(player, game)) ?? { images: [], text: '', standing: null };

  return {
    of,
    /** What isn't named stays as it is. */
    save: (player: Party, game: number, record: Partial<GameRecord>) => {
      records.set(keyOf(player, game), { ...of(player, game), ...record });
    },
  };
}
