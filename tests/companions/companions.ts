import type { Page } from '@playwright/test';

import { button } from '../page.ts';

export const LIST = '**/games/user_list';
export const FIRST_GAME = '/home/detail?id=1&title=王者荣耀';
export const STAR_PROFILE = '/home/user-profile?id=10002&gameId=101';

export const cards = (page: Page, includeHidden = false) =>
  page.getByRole('button', { name: /^查看.+的主页$/, includeHidden });

export async function choose(page: Page, filter: string, label: string) {
  await button(page, filter).click();
  await page.getByRole('radio', { name: label }).click();
}
