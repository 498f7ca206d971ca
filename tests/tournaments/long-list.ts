import type { Page } from '@playwright/test';

import { changeReply } from '../mishaps.ts';

/** Answers the list of tournaments with 1,000 rows, named 第0场, 第1场 and so on. */
export const serveLongList = (page: Page) =>
  changeReply(page, '**/api/v3/tournament/list?*', ({ data }, request) => {
    // The home tab lies beneath, and has asked for its ten hot ones.
    if (new URL(request.url()).searchParams.has('is_hot')) return;
    const [row] = data.list;
    data.list = Array.from({ length: 1000 }, (_, index) => ({
      ...row,
      comp_id: 9000 + index,
      name: `第${index}场`,
      square_pic: `/pictures/cover/${index}.svg`,
    }));
  });
