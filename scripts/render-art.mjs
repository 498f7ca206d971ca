// Draws the pictures that the app ships from their sources in assets/art. Run it after changing one,
// with the names of sources to draw only those: node scripts/render-art.mjs login-hero
import { execFileSync } from 'node:child_process';
import { writeFile } from 'node:fs/promises';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

import { chromium } from '@playwright/test';

import { findChromium } from './chromium.mjs';
import { palettePng } from './palette-png.mjs';

const assets = fileURLToPath(new URL('../assets/', import.meta.url));

/** The pictures of the me tab lie on one sheet, which shows the one named after the "#". */
const services = [
  'recharge',
  'bill',
  'my-orders',
  'earnings',
  'my-room',
  'my-outfit',
  'expert-verification',
  'help-feedback',
  'privacy-settings',
  'security-center',
];

const tiers = ['small-diamond', 'small-chest', 'large-chest', 'large-diamond'];

/** 256 colours that keep their transparency; drawing such a picture needs `pngquant`. */
const CLEAR = 'clear';

/** Source, picture, width, height, and whether 256 colours do. */
const pictures = [
  ['icon', 'icon.png', 1024, 1024],
  ['icon-foreground', 'icon-foreground.png', 1024, 1024],
  ['favicon', 'favicon.png', 48, 48],
  ['startup-launch-screen', 'splash.png', 800, 800],
  ['startup-launch-screen', 'images/startup-launch-screen.png', 2560, 3072, CLEAR],
  ['login-hero', 'images/login-hero.png', 440, 465],
  ['event-centre', 'images/event-centre.png', 228, 228],
  ['coin', 'images/coin.png', 228, 228],
  ['diamond', 'images/diamond.png', 144, 144],
  ['coupon', 'images/coupon.png', 104, 104],
  ['coupon-tournament', 'images/coupon-tournament.png', 104, 104],
  ['voice-banner', 'images/voice-banner.jpg', 795, 235],
  ['companion-banner', 'images/companion-banner.jpg', 778, 242],
  ['tournament-banner', 'images/tournament-banner.png', 404, 138, true],
  ['hall-of-fame-banner', 'images/hall-of-fame-banner.png', 2059, 764, true],
  ['team-illustration', 'images/team-illustration.png', 229, 155],
  ['tile-fame', 'images/tile-fame.png', 759, 855, true],
  ['tile-teams', 'images/tile-teams.png', 702, 855, true],
  ['tile-training', 'images/tile-training.png', 750, 255, true],
  ['tile-orders', 'images/tile-orders.png', 750, 252, true],
  ['tile-guardian', 'images/tile-guardian.png', 363, 297, true],
  ['category-fire', 'images/category-fire.png', 61, 61],
  ['category-controller', 'images/category-controller.png', 65, 63],
  ['category-heart', 'images/category-heart.png', 65, 63],
  ['category-music', 'images/category-music.png', 65, 63],
  ['category-party', 'images/category-party.png', 65, 65],
  ['category-king', 'images/category-king.png', 52, 55],
  ['category-league', 'images/category-league.png', 50, 54],
  ['category-valorant', 'images/category-valorant.png', 59, 56],
  ['category-peace', 'images/category-peace.png', 57, 56],
  ...services.map((name) => [`me-services#${name}`, `images/me/${name}.png`, 104, 104]),
  ...tiers.map((name) => [`recharge#${name}`, `images/recharge/${name}.png`, 252, 210, CLEAR]),
  ['recharge#treasure', 'images/recharge/treasure.png', 414, 345, CLEAR],
  ['wheel#wheel-center', 'images/activity/wheel-center.png', 432, 432, CLEAR],
  ['wheel#wheel-ring', 'images/activity/wheel-ring.png', 1080, 1080, CLEAR],
  ['wheel#wheel-glow', 'images/activity/wheel-glow.png', 1080, 1080, CLEAR],
  ['activity-results#checkin-result', 'images/activity/checkin-result.png', 1080, 450, CLEAR],
  ['activity-results#prize-result', 'images/activity/prize-result.png', 1080, 450, CLEAR],
  ['activity-results#thanks-result', 'images/activity/thanks-result.png', 1080, 450, CLEAR],
  ['activity-results#error-result', 'images/activity/error-result.png', 1080, 450, CLEAR],
  ['reward-skeleton', 'images/activity/reward-skeleton.png', 1116, 492, CLEAR],
];

const browser = await chromium.launch({ executablePath: await findChromium() });
const page = await browser.newPage();
// Sources use shapes of one another, which a browser allows within one origin only.
await page.route('http://art/**', (route) =>
  route.fulfill({ path: path.join(assets, 'art', new URL(route.request().url()).pathname) }),
);

const readPixels = (shot) =>
  page.evaluate(
    async (address) => {
      const image = await createImageBitmap(await (await fetch(address)).blob());
      const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d');
      canvas.drawImage(image, 0, 0);
      return new Uint8Array(canvas.getImageData(0, 0, image.width, image.height).data);
    },
    `data:image/png;base64,${shot.toString('base64')}`,
  );

const wanted = process.argv.slice(2);
for (const [source, picture, width, height, palette] of pictures) {
  const [name, part = ''] = source.split('#');
  if (wanted.length > 0 && !wanted.includes(name)) continue;
  await page.setViewportSize({ width, height });
  await page.goto(`http://art/${name}.svg#${part}`);
  const file = path.join(assets, picture);
  const kind = picture.endsWith('.jpg') ? { type: 'jpeg', quality: 95 } : { omitBackground: true };
  const shot = await page.screenshot({ path: file, ...kind });
  if (palette === CLEAR) await writeFile(file, execFileSync('pngquant', ['--strip', '-'], { input: shot }));
  else if (palette) await writeFile(file, palettePng(await readPixels(shot), width, height));
}
await browser.close();
