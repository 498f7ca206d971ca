// Runs before `npm start` and `npm test`, on whatever Node the machine has: plain code, no packages.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { delimiter } from 'node:path';

const MARK = 'node_modules/.installed-lock';

const lock = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');

function installed() {
  try {
    return readFileSync(MARK, 'utf8');
  } catch {
    return '';
  }
}

if (installed() !== lock) {
  console.log('Installing packages …');
  // The packages bring a Node of their own, which must not run while it is being replaced.
  const path = process.env.PATH.split(delimiter).filter((folder) => !folder.includes('node_modules'));
  const { status } = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
    env: { ...process.env, PATH: path.join(delimiter) },
  });
  if (status !== 0) process.exit(status ?? 1);
  writeFileSync(MARK, lock);
}
