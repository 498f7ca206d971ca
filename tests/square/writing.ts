import type { Page } from '@playwright/test';

import { button } from '../page.ts';

/** Of those that share a name: the feed and the publish screen both have a "发布动态". */
export const topButton = (page: Page, name: string) => button(page, name).last();
export const postText = (page: Page) => page.getByPlaceholder('说点什么 , 万一火了呢');

export const PICTURE = 'assets/images/login-hero.png';

/** Fills a tool's fields, named by their placeholders, and finishes its sheet. */
export async function setTool(page: Page, tool: string, fields: Record<string, string>) {
  await button(page, tool).click();
  for (const [placeholder, value] of Object.entries(fields)) await page.getByPlaceholder(placeholder).fill(value);
  await button(page, '完成发布扩展设置').click();
}

export const setPacket = (page: Page, amount: string, count: string) =>
  setTool(page, '红包', { 红包总金额: amount, 红包个数: count });
