import type { Page } from '@playwright/test';

import { button, chooseFiles, fillFields, hear } from '../page.ts';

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
    await chooseFiles(button(page, `上传${name}`));
    await hear(page, `${name}已上传`);
  }
}
