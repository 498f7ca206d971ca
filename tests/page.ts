// How the flows of every area find things on a page, and what they do there.
import { type Locator, type Page, expect } from '@playwright/test';

/** By its whole name; a pattern finds one by a part of it. */
export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

/** Of the tab bar, whose tabs are links; the switch of the home tab has a "首页" too. */
export const tab = (page: Page, name: string) => page.getByRole('tab', { name }).and(page.locator('a'));

/** Of a screen's own row of tabs. */
export const segment = (page: Page, name: string) => page.getByRole('tab', { name });

/** The screens beneath the one on show keep their texts. */
export const shown = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true });

/** Ends when a toast has said it. Few stay for two seconds, and a busy machine looks late, so the page takes note. */
export const hear = (page: Page, text: string) =>
  page.waitForFunction(
    (said) => {
      const heard = Reflect.get(window, 'heard') as string[];
      const shown = [...document.querySelectorAll('[role=alert]')].map(({ textContent }) => textContent);
      const last = heard.findLastIndex((toast) => toast.includes(said));
      // What was said before is over.
      heard.splice(0, last + 1);
      return last >= 0 || shown.some((toast) => toast.includes(said));
    },
    text,
    { timeout: 20_000 },
  );

export async function press(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) await button(page, name).click();
}

export async function fillFields(page: Page, byLabel: Record<string, string>) {
  for (const [label, text] of Object.entries(byLabel)) await page.getByLabel(label).fill(text);
}

/** Presses it, and answers its file dialog: with a small picture, unless files are named. */
export async function chooseFiles(
  opener: Locator,
  files: Parameters<Locator['setInputFiles']>[0] = 'assets/favicon.png',
) {
  const [dialog] = await Promise.all([opener.page().waitForEvent('filechooser'), opener.click()]);
  await dialog.setFiles(files);
}

/** Ends when the page has drawn what it knows by now. */
export const draw = (page: Page, frames = 1) =>
  page.evaluate(async (left) => {
    while (left-- > 0) await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
  }, frames);

/** Turns the wheel until the check passes. A list asks for more only when it moves, so at its end it goes back a bit. */
export async function scrollUntil(page: Page, pixels: number, check: () => unknown) {
  const { mouse } = page;
  await mouse.move(200, 400);
  await expect(async () => {
    try {
      await check();
    } catch (error) {
      await mouse.wheel(0, -Math.sign(pixels) * 20);
      await mouse.wheel(0, pixels);
      // A busy machine draws late, and the next turn would pass what is looked for.
      await draw(page, 5);
      throw error;
    }
  }).toPass({ intervals: [50] });
}

/** A list has rows only near the window. */
export const scrollTo = (row: Locator, pixels: number) =>
  scrollUntil(row.page(), pixels, () => expect(row).toBeInViewport({ timeout: 300 }));

/** Back closes a window first, by its name, and then leaves the page under it. */
export async function leaveUnder(page: Page, name: string) {
  await page.goBack();
  await expect(page.getByRole('dialog', { name })).toBeHidden();
  await page.goBack();
}

/** Closes the window on top. It is a dialog, and listens for the key, only once it has faded in. */
export async function pressEscape(page: Page) {
  await page.getByRole('dialog').last().waitFor();
  await draw(page);
  await page.keyboard.press('Escape');
}

/** Says yes to every box of the browser from now on, and collects what they said. */
export function acceptBoxes(page: Page): string[] {
  const said: string[] = [];
  page.on('dialog', (box) => {
    said.push(box.message());
    void box.accept();
  });
  return said;
}

export async function signIn(page: Page, smsCodes: Map<string, string>, mobile: string) {
  await page.getByPlaceholder('请输入手机号').fill(mobile);
  await page.getByRole('button', { name: '获取验证码' }).click();
  await expect.poll(() => smsCodes.get(mobile)).toBeTruthy();
  await page.getByPlaceholder('请输入验证码').fill(smsCodes.get(mobile)!);
  await page.getByRole('checkbox').check();
  await page.getByRole('button', { name: '登 录' }).click();
}
