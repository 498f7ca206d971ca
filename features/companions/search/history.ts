import { parseJson } from '@/core/api/envelope';
import { createQueue } from '@/core/async';
import { type KeyedStorage, platformStorage } from '@/core/platform/keyed-storage';
import { createStore } from '@/core/store';

const KEY = 'homeSearchKeyList';
const MOST_KEYWORDS = 20;

/** One chain for all search screens: the next one reads what the last one wrote. */
const inTurn = createQueue();

type Edit = (keywords: string[]) => string[];

function parseSearchHistory(text: string | null): string[] {
  const stored = parseJson(text ?? '');
  return Array.isArray(stored) ? stored.filter((entry) => typeof entry === 'string' && entry.trim() !== '') : [];
}

/** The keywords searched on this phone, oldest first. Edits show at once; a failing store goes unnoticed. */
export function openSearchHistory(storage: KeyedStorage = platformStorage) {
  const keywords = createStore<string[]>([]);
  /** Those made before the stored keywords were read, to be made again on them. */
  let earlyEdits: Edit[] | null = [];

  void inTurn(async () => {
    const stored = parseSearchHistory(await storage.get(KEY).catch(() => null));
    keywords.set(earlyEdits!.reduce((list, change) => change(list), stored));
    earlyEdits = null;
  });

  function edit(change: Edit) {
    keywords.set(change(keywords.get()));
    earlyEdits?.push(change);
    return inTurn(() => {
      const list = keywords.get();
      return list.length > 0 ? storage.set(KEY, JSON.stringify(list)) : storage.remove(KEY);
    }).catch(() => {});
  }

  return {
    keywords,
    rememberSearchKeyword: (keyword: string) =>
      edit((list) => (list.includes(keyword) ? list : [...list, keyword].slice(-MOST_KEYWORDS))),
    clearSearchHistory: () => edit(() => []),
  };
}
