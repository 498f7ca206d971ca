import type { Page } from '@playwright/test';

import { drawPaper } from '../../service/netbar-owner/sample/paper.ts';
import { expect } from '../support.ts';

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Inside a window the root shows the same toast beneath it. */
export const toast = (page: Page, text: string) => page.getByText(text, { exact: true }).last();

export async function fillFields(page: Page, byLabel: Record<string, string>) {
  for (const [label, text] of Object.entries(byLabel)) await page.getByLabel(label).fill(text);
}

/** Presses the button, and answers its file dialog with a picture. */
export async function choosePicture(page: Page, name: string) {
  const dialog = page.waitForEvent('filechooser');
  await button(page, name).click();
  await (await dialog).setFiles({ name: 'picture.png', mimeType: 'image/png', buffer: drawPaper('license') });
}

/** Fills the open application with all that it needs; the credit code as carelessly as people type it. */
export async function fillApplication(page: Page) {
  await fillFields(page, {
    主体名称: '东莞市拾光网络有限公司',
    统一社会信用代码: ' 91441900ma4k10008x',
    门店名称: '拾光小馆',
    联系电话: '0769-2200110',
    网吧简介: '新开的小店。',
    详细地址: '鸿福路8号',
  });
  await page.getByText('请选择省 / 市 / 区').click();
  for (const name of ['广东省', '东莞市', '添加建议标签组队开黑']) await button(page, name).click();
  for (const name of ['横版封面', '门店方图', '营业执照', '负责人授权书']) {
    await choosePicture(page, `上传${name}`);
    await expect(toast(page, `${name}已上传`)).toBeVisible();
  }
}
