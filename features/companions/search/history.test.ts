import { openSearchHistory } from './history';

/** Reads and writes take longer than a delete, as they may on a phone. */
function slowStorage(text: string | null) {
  const later = () => new Promise((resolve) => setTimeout(resolve));
  const storage = {
    text,
    get: () => later().then(() => storage.text),
    set: (_: string, value: string) => later().then(() => void (storage.text = value)),
    remove: async () => void (storage.text = null),
  };
  return storage;
}

const twenty = Array.from({ length: 20 }, (_, index) => `词${index}`);

test.each([
  ['joins what is stored', '["甲","",3," "]', ['甲', '新']],
  ['keeps its place when repeated', '["新","甲"]', ['新', '甲']],
  ['pushes the oldest of 20 out', JSON.stringify(twenty), [...twenty.slice(1), '新']],
  ['replaces what is no list', '{"a":1}', ['新']],
])('a keyword searched before the history was read %s', async (_, stored, keywords) => {
  const storage = slowStorage(stored);
  const history = openSearchHistory(storage);
  await history.rememberSearchKeyword('新');
  expect(history.keywords.get()).toEqual(keywords);
  expect(storage.text).toBe(JSON.stringify(keywords));
});

test('a slow write does not bring a deleted history back', async () => {
  const storage = slowStorage('["甲"]');
  const history = openSearchHistory(storage);
  await history.rememberSearchKeyword('乙');
  const writing = history.rememberSearchKeyword('丙');
  await Promise.resolve();
  await Promise.all([writing, history.clearSearchHistory()]);
  expect([history.keywords.get(), storage.text]).toEqual([[], null]);
});
