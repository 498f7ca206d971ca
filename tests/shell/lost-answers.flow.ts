// Whatever a user sets going, its answer can be lost after the service has done it. The screen must then say what is
// true, and not do it a second time.
import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { isChosen } from '../addresses.ts';
import { companions } from '../companions/deeds.ts';
import type { Deed } from '../deeds.ts';
import { homeNetbar } from '../home-netbar/deeds.ts';
import { mall } from '../mall/deeds.ts';
import { me } from '../me/deeds.ts';
import { messaging } from '../messaging/deeds.ts';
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

async function carryOut(page: Page, press: Deed['press']) {
  if (typeof press === 'function') return press(page);
  for (const name of press) await button(page, name).first().click();
}

/** What a window says about the failure is read, and closed. One that is fading out takes no press. */
async function closeWindows(page: Page) {
  const close = page.getByRole('button', { name: /^(知道了|取消)$/ }).first();
  if (await close.isVisible()) await close.click({ timeout: 1000 }).catch(() => {});
  await expect(close).toBeHidden({ timeout: 1000 });
}

const textOf = (page: Page) => page.evaluate(() => document.body.innerText.replace(/\s+/g, ' '));

for (const [area, deeds] of Object.entries(deedsByArea)) {
  if (!isChosen(area)) continue;
  for (const { name, as = PLAYER, path, view = [], press, call, mayRepeat } of deeds) {
    test(`${area}, with its answer lost: ${name}`, { tag: '@screens' }, async ({ visit }) => {
      const page = await visit({ as, path });
      acceptBoxes(page);
      await pressAll(page, ...view);
      const successes = await loseFirstSuccess(page, call);
      await carryOut(page, press);
      await expect.poll(successes).toBe(1);

      const anew = await page.context().newPage();
      await expect(async () => {
        await closeWindows(page);
        if (anew.url() !== page.url()) {
          await anew.goto(page.url());
          await pressAll(anew, ...view);
        }
        expect(await textOf(page)).toBe(await textOf(anew));
      }).toPass();

      if (mayRepeat) return;
      // Where it is still offered at all.
      page.setDefaultTimeout(1000);
      await carryOut(page, press).catch(() => {});
      page.setDefaultTimeout(0);
      await page.waitForLoadState('networkidle');
      expect(successes()).toBe(1);
    });
  }
}
