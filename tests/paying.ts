// Flows pay as a user does: through the local service's stand-in for WeChat, which asks in the browser's box.
import type { Page } from '@playwright/test';

export { WECHAT_SCRIPT } from '../service/wechat/calls.ts';

/** Call it before the press that pays; resolves with the text of the box once that has been answered. */
export async function answerPayment(page: Page, answer: 'yes' | 'no'): Promise<string> {
  const box = await page.waitForEvent('dialog');
  await (answer === 'yes' ? box.accept() : box.dismiss());
  return box.message();
}
