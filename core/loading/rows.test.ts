import { appendPage } from './paging';
import { keysOf, mergeRows } from './rows';

const id = (row: { id: number | string }) => row.id;

it('keys every row once, repeats too', () => {
  const keys = keysOf([{ id: 1 }, { id: 2 }, { id: '1' }, { id: 1 }], id);
  expect(new Set(keys).size).toBe(4);
  expect(keys[0]).toBe('1');
});

it('merges a repeated row into its first place', () => {
  const held = [
    { id: 1, name: 'old' },
    { id: 2, name: 'two' },
  ];
  const next = [
    { id: '1', name: 'new' },
    { id: 3, name: 'three' },
    { id: 3, name: 'again' },
  ];
  expect(mergeRows<{ id: number | string; name: string }>(held, next, id).map((row) => row.name)).toEqual([
    'new',
    'two',
    'again',
  ]);
});

it('hands the held array back where a further page is empty', () => {
  const rows = [{ id: 1 }];
  expect(mergeRows(rows, [], id)).toBe(rows);
  expect(appendPage({ rows: [] as typeof rows }, { rows }).rows).toBe(rows);
});
