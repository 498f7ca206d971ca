import type { Page } from '@playwright/test';

export const VENUE = '/netbar/A1007';
export const DRAW = '**/api/v1/netbar/lottery/draw';

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

export async function confirmDraw(page: Page) {
  await button(page, /^立即抽奖/).click();
  await button(page, '确认抽奖').click();
}
