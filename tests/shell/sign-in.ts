import { type Page, expect } from '@playwright/test';

/** Of the tab bar, whose tabs are links; the switch of the home tab has a "首页" too. */
export const tab = (page: Page, name: string) => page.getByRole('tab', { name }).and(page.locator('a'));

export async function signIn(page: Page, smsCodes: Map<string, string>, mobile: string) {
  await page.getByPlaceholder('请输入手机号').fill(mobile);
  await page.getByRole('button', { name: '获取验证码' }).click();
  await expect.poll(() => smsCodes.get(mobile)).toBeTruthy();
  await page.getByPlaceholder('请输入验证码').fill(smsCodes.get(mobile)!);
  await page.getByRole('checkbox').check();
  await page.getByRole('button', { name: '登 录' }).click();
}
