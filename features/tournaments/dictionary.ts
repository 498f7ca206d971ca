import { useEffect } from 'react';

import { asRecord, asText, listOf } from '@/core/api/readers';
import { useLoader } from '@/core/loading/use-loader';

import { getTournamentDicts } from './api';
import { type TournamentDictEntry, readDictEntry } from './records';

export type TournamentDictKey = 'signup_status' | 'category_type' | 'schedule_status' | 'comp_event_status';

type Loader = (key: TournamentDictKey) => Promise<unknown>;

/** Each dictionary is asked for once a run, however many screens want it; a failed load is forgotten. */
export function createTournamentDict(load: Loader) {
  const TournamentDictCache = new Map<TournamentDictKey, Promise<TournamentDictEntry[]>>();

  return (key: TournamentDictKey): Promise<TournamentDictEntry[]> => {
    const running = TournamentDictCache.get(key);
    if (running) return running;
    const own = load(key).then((dictionaries) => listOf(readDictEntry)(asRecord(dictionaries)?.[key]));
    TournamentDictCache.set(key, own);
    own.catch(() => TournamentDictCache.delete(key));
    return own;
  };
}

export const dict = createTournamentDict((key) => getTournamentDicts({ keys: key }));

const NO_ENTRIES: TournamentDictEntry[] = [];

/** For pages that can do without: empty until it is there, and when it does not come. Null asks for none. */
export function useDict(key: TournamentDictKey | null): TournamentDictEntry[] {
  const [load, loader] = useLoader<TournamentDictEntry[]>();
  useEffect(() => {
    if (key) void loader.load('first', () => dict(key));
  }, [key, loader]);
  return load.is === 'ready' ? load.data : NO_ENTRIES;
}

/** What the service calls a value; empty where it doesn't say. */
export function readDictLabel(entries: TournamentDictEntry[], value: string | number | null): string {
  // An entry of "" is a choice for filters ("all of them"), not the name of a missing value.
  const known = asText(value);
  return known && (entries.find((entry) => entry.value === known)?.label ?? '');
}

/** Of a tournament's own status. Here a later entry replaces an earlier one, unless it has no label. */
export function eventStatusLabel(entries: TournamentDictEntry[], value: string | number | null): string {
  return readDictLabel(entries.filter(({ label }) => label).reverse(), value);
}
