import type { Page } from '@playwright/test';
export const heard = (page: Page) => page.evaluate(() => Reflect.get(window, 'heard') as string[]);
export async function look(page: Page, label: string, filter?: RegExp) {
  await page.waitForTimeout(1200);
  const text = await page.evaluate(() => document.body.innerText);
  const lines = text
    .split('\n')
    .map((l) => l.trim())
    .filter(Boolean);
  console.log(
    `== ${label} ${page.url()}\n   HEARD ${JSON.stringify(await heard(page))}\n   TEXT ${(filter ? lines.filter((l) => filter.test(l)) : lines).join(' | ').slice(0, 1500)}`,
  );
}
