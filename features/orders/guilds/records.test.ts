import { hasMore } from '@/core/loading/paging';

import { readGuild, readOpenPage } from './records';

const rows = [{ id: 1 }];

it.each([
  [{ data: rows, last_page: '2' }, false],
  [{ data: [], last_page: 3 }, true],
  [{ data: rows, last_page: 0 }, true],
  [rows, true],
  [{ data: [] }, false],
  [null, false],
])('after the second page %j more follow: %p', (reply, follow) => {
  expect(hasMore(readOpenPage(reply, 2, readGuild))).toBe(follow);
});
