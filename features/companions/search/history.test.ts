import { openSearchHistory } from './history';

const KEY = 'homeSearchKeyList';

/** Reads and writes take longer than a delete, as they may on a phone. */
function slowStorage(text: string | null) {
  const later = () => new Promise((resolve) => setTimeout(resolve));
  const held = new Map(text === null ? [] : [[KEY, text]]);
  return {
    stored: () => held.get(KEY) ?? null,
    get: (key: string) => later().then(() => held.get(key) ?? null),
    set: (key: string, value: string) => later().then(() => void held.set(key, value)),
    remove: async (key: string) => void held.delete(key),
  };
}

const signedInAs = (userId: number) => async () => ({ userId, loginToken: '', nickname: '', avatar: '', openId: '' });
const open = (storage: ReturnType<typeof slowStorage>, account = 1) => openSearchHistory(storage, signedInAs(account));

const twenty = Array.from({ length: 20 }, (_, index) => `词${index}`);

test.each([
  ['joins what is stored', '["甲","",3," "]', ['甲', '新']],
  ['keeps its place when repeated', '["新","甲"]', ['新', '甲']],
  ['pushes the oldest of 20 out', JSON.stringify(twenty), [...twenty.slice(1), '新']],
  ['replaces what is no list', '{"a":1}', ['新']],
])('a keyword searched before the history was read %s', async (_, stored, keywords) => {
  const storage = slowStorage(stored);
  const history = open(storage);
  await history.rememberSearchKeyword('新');
  expect(history.keywords.get()).toEqual(keywords);
  expect(storage.stored()).toBe(JSON.stringify(keywords));
});

test('a slow write does not bring a deleted history back', async () => {
  const storage = slowStorage('["甲"]');
  const history = open(storage);
  await history.rememberSearchKeyword('乙');
  const writing = history.rememberSearchKeyword('丙');
  await Promise.resolve();
  await Promise.all([writing, history.clearSearchHistory()]);
  expect([history.keywords.get(), storage.stored()]).toEqual([[], null]);
});

test('an account finds its keywords again, and the next one none of them', async () => {
  const storage = slowStorage('["甲"]');
  const seen = [];
  for (const account of [1, 1, 2, 1]) {
    const history = open(storage, account);
    await history.rememberSearchKeyword(`${account}`);
    seen.push(history.keywords.get());
  }
  expect(seen).toEqual([['甲', '1'], ['甲', '1'], ['2'], ['1']]);
});
