import type { Locator, Page } from '@playwright/test';

import { button } from '../page.ts';
import { expect } from '../support.ts';

/** The feed's card that holds this text. */
export const card = (page: Page, text: string) => button(page, '查看动态详情').locator('..').filter({ hasText: text });

/** Rows exist only near the window. */
export async function scrollTo(page: Page, target: Locator): Promise<void> {
  await page.mouse.move(195, 400);
  await expect(async () => {
    // A row can go again at once, when those before it turn out higher than the list had guessed.
    if (await target.isVisible()) return target.scrollIntoViewIfNeeded({ timeout: 2000 });
    await page.mouse.wheel(0, 500);
    throw new Error('Not there yet');
  }).toPass({ intervals: [80] });
}

export async function openCard(page: Page, text: string): Promise<void> {
  await scrollTo(page, card(page, text));
  await button(card(page, text), '查看动态详情').click({ position: { x: 6, y: 40 } });
  await expect(button(page, '帖子操作')).toBeVisible();
}
