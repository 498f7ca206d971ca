import type { Locator, Page } from '@playwright/test';

import { button, scrollUntil } from '../page.ts';
import { expect } from '../support.ts';

/** The feed's card that holds this text. */
export const card = (page: Page, text: string) => button(page, '查看动态详情').locator('..').filter({ hasText: text });

/** In full: a row can go again at once, when those before it turn out higher than the list had guessed. */
export const scrollToWhole = (page: Page, target: Locator) =>
  scrollUntil(page, 500, async () => {
    expect(await target.count()).toBeGreaterThan(0);
    await target.scrollIntoViewIfNeeded({ timeout: 3000 });
  });

export async function openCard(page: Page, text: string): Promise<void> {
  await scrollToWhole(page, card(page, text));
  await button(card(page, text), '查看动态详情').click({ position: { x: 6, y: 40 } });
  await expect(button(page, '帖子操作')).toBeVisible();
}
