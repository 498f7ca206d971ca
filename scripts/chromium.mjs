// Finds a Chromium for the browser tests; run by itself it installs one where it can.
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { pathToFileURL } from 'node:url';

// The shell without a window opens a page in a quarter of the time.
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** The one in the setting CHROMIUM, else one on the PATH, else the test tool's own. */
export async function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  for (const folder of process.env.PATH.split(delimiter)) {
    for (const name of names) if (existsSync(join(folder, name))) return join(folder, name);
  }
  const { chromium } = await import('@playwright/test');
  return existsSync(chromium.executablePath()) ? chromium.executablePath() : null;
}

const run = (command, ...args) => spawnSync(command, args, { stdio: 'inherit' }).status === 0;

async function install() {
  if (await findChromium()) return true;
  console.log('Installing a Chromium for the browser tests …');
  if (run('npx', 'playwright', 'install', 'chromium')) return true;
  const isRootOnDebian = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  return (
    isRootOnDebian &&
    run('apt-get', 'update', '-qq') &&
    run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', 'chromium-headless-shell', 'fonts-noto-cjk')
  );
}

if (import.meta.url === pathToFileURL(process.argv[1]).href && !(await install())) {
  console.error('No Chromium found. Install one, or name it in the setting CHROMIUM.');
  process.exit(1);
}
