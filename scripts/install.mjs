// Runs before `npm start` and `npm test`, on whatever Node the machine has: plain code, no packages.
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { delimiter } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

const MARK = 'node_modules/.installed-lock';
const TURN = 'generated/installing';

const lock = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');

function installed() {
  try {
    return readFileSync(MARK, 'utf8');
  } catch {
    return '';
  }
}

/** Both commands may be started at once. A socket has one owner, and closes with its process, however that ends. */
async function takeTurn() {
  mkdirSync('generated', { recursive: true });
  // Neither it nor those who wait at it keep this process running.
  const turn = createServer((waiting) => waiting.unref()).unref();
  try {
    await once(turn.listen(TURN), 'listening');
  } catch (error) {
    // A disk that can't hold a socket is no reason to install nothing.
    if (error.code !== 'EADDRINUSE') return;
    await waitForOther();
    await takeTurn();
  }
}

async function waitForOther() {
  const other = connect(TURN);
  try {
    await once(other, 'connect');
  } catch {
    // Its process is gone, and only the file is left. The pause lets whoever else sees that remove it too.
    rmSync(TURN, { force: true });
    await wait(300);
    return;
  }
  console.log('Waiting for another command to install the packages …');
  await once(other, 'close').catch(() => {});
}

if (installed() !== lock) await takeTurn();
// Whoever had to wait may find them installed.
if (installed() !== lock) {
  console.log('Installing packages …');
  // The packages bring a Node of their own, which must not run while it is being replaced.
  const path = process.env.PATH.split(delimiter).filter((folder) => !folder.includes('node_modules'));
  const npm = spawn('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
    env: { ...process.env, PATH: path.join(delimiter) },
  });
  // Asked to stop, npm goes on for half a minute, and takes away what the next install brings.
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => npm.kill('SIGKILL'));
  const [status] = await once(npm, 'exit');
  if (status !== 0) process.exit(status ?? 1);
  writeFileSync(MARK, lock);
}
