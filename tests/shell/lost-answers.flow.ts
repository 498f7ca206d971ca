// Whatever a user sets going, its answer can be lost after the service has done it. The screen must then say what is
// true, and not do it a second time.
import type { Page } from '@playwright/test';

import type { World } from '../../service/world.ts';
import { PLAYER } from '../accounts.ts';
import { isChosen } from '../addresses.ts';
import { companions } from '../companions/deeds.ts';
import type { Deed } from '../deeds.ts';
import { homeNetbar } from '../home-netbar/deeds.ts';
import { mall } from '../mall/deeds.ts';
import { me } from '../me/deeds.ts';
import { messaging } from '../messaging/deeds.ts';
import { loseRequest } from '../mishaps.ts';
import { netbarOwner } from '../netbar-owner/deeds.ts';
import { orders } from '../orders/deeds.ts';
import { acceptBoxes, button, press as pressAll } from '../page.ts';
import { registration } from '../registration/deeds.ts';
import { square } from '../square/deeds.ts';
import { expect, test } from '../support.ts';
import { teams } from '../teams/deeds.ts';
import { voiceRooms } from '../voice-rooms/deeds.ts';
import { wallet } from '../wallet/deeds.ts';

/** Keyed by the areas' folder names. */
const deedsByArea: Record<string, Deed[]> = {
  companions,
  'home-netbar': homeNetbar,
  mall,
  me,
  messaging,
  'netbar-owner': netbarOwner,
  orders,
  registration,
  square,
  teams,
  'voice-rooms': voiceRooms,
  wallet,
};

/** Breaks the connection after the first success. Tells how often the service has said yes. */
async function loseFirstSuccess(page: Page, call: Deed['call']) {
  let successes = 0;
  await page.route(call, async (route) => {
    if (route.request().method() !== 'POST') return route.fallback();
    const response = await route.fetch();
    const { code } = await response.json();
    const isSuccess = code === 1 || code === 200;
    if (isSuccess) successes++;
    await (isSuccess && successes === 1 ? route.abort() : route.fulfill({ response }));
  });
  return () => successes;
}

const openView = (page: Page, view: NonNullable<Deed['view']>, world: World) =>
  typeof view === 'function' ? view(page, world) : pressAll(page, ...view);

async function carryOut(page: Page, press: Deed['press'], device: 'this' | 'other' = 'this') {
  if (typeof press === 'function') return press(page, device);
  for (const name of press) await button(page, name).first().click();
}

/** What a window says about the failure is read, and closed. One that is fading out takes no press. */
async function closeWindows(page: Page) {
  const close = page.getByRole('button', { name: /^(知道了|取消)$/ }).first();
  if (await close.isVisible()) await close.click({ timeout: 1000 }).catch(() => {});
  await expect(close).toBeHidden({ timeout: 1000 });
}

/** All that stands on the page by now, and every toast so far. */
const wordsOf = (page: Page) =>
  page.evaluate(() => [document.body.innerText, ...(Reflect.get(window, 'heard') as string[])].join('\n'));

/** "…失败，可能已经生效，请核对后再试" is true; a bare failure sends people to do it once more. */
const BARE_FAILURE = /(失败|超时|中断)(?!.*(可能|核对|刷新)).*/;

const textOf = (page: Page) => page.evaluate(() => document.body.innerText.replace(/\s+/g, ' '));

for (const [area, deeds] of Object.entries(deedsByArea)) {
  if (!isChosen(area)) continue;
  for (const { name, as = PLAYER, path, view = [], press, call, mayRepeat, isRivalled } of deeds) {
    test(`${area}, with its answer lost: ${name}`, { tag: '@screens' }, async ({ visit, service }) => {
      const page = await visit({ as, path });
      acceptBoxes(page);
      await openView(page, view, service.world);
      const successes = await loseFirstSuccess(page, call);
      await carryOut(page, press);
      await expect.poll(successes).toBe(1);

      const anew = await page.context().newPage();
      let openedAt = 0;
      const falseWords = new Set<string>();
      await expect(async () => {
        const [words] = BARE_FAILURE.exec(await wordsOf(page)) ?? [];
        if (words) falseWords.add(words);
        await closeWindows(page);
        // One that was opened before the deed had ended may tell of a deed that was cut off.
        if (anew.url() !== page.url() || Date.now() - openedAt > 10_000) {
          await anew.goto(page.url());
          await openView(anew, view, service.world);
          openedAt = Date.now();
        }
        await closeWindows(anew);
        expect(await textOf(page)).toBe(await textOf(anew));
      }).toPass();
      expect([...falseWords]).toEqual([]);

      if (mayRepeat) return;
      // Where it is still offered at all.
      page.setDefaultTimeout(1000);
      await carryOut(page, press).catch(() => {});
      page.setDefaultTimeout(0);
      // That press may still wait for its answer.
      await page.unrouteAll({ behavior: 'wait' });
      expect(successes()).toBe(1);
    });

    if (!isRivalled) continue;
    test(
      `${area}, by another device while this one's request is lost: ${name}`,
      { tag: '@screens' },
      async ({ visit, service }) => {
        const page = await visit({ as, path });
        const other = await visit({ as, path });
        for (const device of [page, other]) {
          acceptBoxes(device);
          await openView(device, view, service.world);
        }
        const successes = await loseFirstSuccess(other, call);
        await carryOut(other, press, 'other');
        await expect.poll(successes).toBe(1);
        await loseRequest(page, call, { when: (request) => request.method() === 'POST' });
        // A page may ask to look at something all the time.
        const before = new Set((await wordsOf(page)).split('\n'));
        const newWords = async () => (await wordsOf(page)).split('\n').filter((line) => !before.has(line));
        await carryOut(page, press);
        await expect.poll(async () => (await newWords()).join('\n')).toMatch(/失败|核对/);
      },
    );
  }
}
