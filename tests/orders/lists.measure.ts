/*
 * Reports the mounted cards for 1,000 orders and for 1,000 services, with one test made from each
 * row of the table.
 */
import { COMPANION } from '../accounts.ts';
import { reportMountedRows } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { button } from '../page.ts';
import { test } from '../support.ts';

for (const [rows, path, call, list, name] of [
  ['orders', '/home/my-order?type=2', '**/my_order', 'data', '确认接单'],
  ['services', '/home/peipei-center', '**/userIndex', 'game', '修改'],
]) {
  test(`1,000 ${rows} of one companion`, async ({ visit }) => {
    const page = await visit({ as: COMPANION, path: 'about:blank' });
    await changeReply(page, call!, ({ data }) => {
      const sample = data[list!];
      // The samples repeat, so each copy gets an id of its own.
      data[list!] = Array.from({ length: 1000 }, (_, place) => ({ ...sample[place % sample.length], id: place + 1 }));
    });
    await page.goto(path!);
    // Cards are counted by a button that stands on them.
    await reportMountedRows('cards mounted', button(page, name!));
  });
}
