import type { Page } from '@playwright/test';

import { drawPaper } from '../../service/netbar-owner/sample/paper.ts';

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Inside a window the root shows the same toast beneath it. */
export const toast = (page: Page, text: string) => page.getByText(text, { exact: true }).last();

/** Presses the button, and answers its file dialog with a picture. */
export async function choosePicture(page: Page, name: string) {
  const dialog = page.waitForEvent('filechooser');
  await button(page, name).click();
  await (await dialog).setFiles({ name: 'picture.png', mimeType: 'image/png', buffer: drawPaper('license') });
}
