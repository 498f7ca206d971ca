import type { Page } from '@playwright/test';

/** Answers the list of tournaments with 1,000 rows, named 第0场, 第1场 and so on. */
export async function serveLongList(page: Page) {
  await page.route('**/api/v3/tournament/list?*', async (route) => {
    const reply = await (await route.fetch()).json();
    const [row] = reply.data.list;
    reply.data.list = Array.from({ length: 1000 }, (_, index) => ({
      ...row,
      comp_id: 9000 + index,
      name: `第${index}场`,
      square_pic: `/pictures/cover/${index}.svg`,
    }));
    await route.fulfill({ json: reply });
  });
}
