import type { Page } from '@playwright/test';

import type { Deed } from '../deeds.ts';
import { press } from '../page.ts';

/** Seen so often that one view more changes none of its texts. */
const POST = '/circle/details?id=505';

async function deleteOwnComment(page: Page) {
  await page.getByRole('textbox').fill('写得真好');
  await press(page, '发送评论', '删除评论', '确定');
}

// Not here: purchases, comments, votes, claims and new posts, whose own flows lose their answers too, and hiding,
// blocking and reporting, of which a post shows nothing.
const repeatable: Omit<Deed, 'mayRepeat'>[] = [
  { name: 'a like', path: '/square', press: ['点赞动态'], call: '**/likeGoods' },
  { name: 'a like of a comment', path: POST, press: ['点赞评论'], call: '**/likeComment' },
  { name: 'a comment is deleted', path: POST, press: deleteOwnComment, call: '**/editcomment' },
];

export const square: Deed[] = repeatable.map((deed) => ({ ...deed, mayRepeat: true }));
