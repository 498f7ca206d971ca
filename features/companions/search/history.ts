import { readSession } from '@/core/account/session';
import { parseJson } from '@/core/api/envelope';
import { asId } from '@/core/api/readers';
import { createQueue } from '@/core/async';
import { type KeyedStorage, platformStorage } from '@/core/platform/keyed-storage';
import { createStore } from '@/core/store';

const KEY = 'homeSearchKeyList';
const OWNER_KEY = 'homeSearchKeyOwner';
const MOST_KEYWORDS = 20;

/** One chain for all search screens: the next one reads what the last one wrote. */
const inTurn = createQueue();

type Edit = (keywords: string[]) => string[];

function parseSearchHistory(text: string | null): string[] {
  const stored = parseJson(text ?? '');
  return Array.isArray(stored) ? stored.filter((entry) => typeof entry === 'string' && entry.trim() !== '') : [];
}

/** An account finds its own again after a log-out; the next one finds nothing. */
async function readOwn(storage: KeyedStorage, account: string): Promise<string | null> {
  const owner = await storage.get(OWNER_KEY);
  if (owner !== account) {
    // Earlier versions noted no owner: that is whoever is signed in now.
    if (owner !== null) await storage.remove(KEY);
    await storage.set(OWNER_KEY, account);
  }
  return storage.get(KEY);
}

/** The account's keywords on this phone, oldest first. Edits show at once; a failing store goes unnoticed. */
export function openSearchHistory(storage: KeyedStorage = platformStorage, readAccount = readSession) {
  const keywords = createStore<string[]>([]);
  /** Those made before the stored keywords were read, to be made again on them. */
  let earlyEdits: Edit[] | null = [];

  void inTurn(async () => {
    const read = async () => readOwn(storage, asId((await readAccount())?.userId));
    const stored = parseSearchHistory(await read().catch(() => null));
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
