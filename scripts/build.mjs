// Builds the client for the browser. The last build stays until the new one is whole,
// since a service or tests may be reading it.
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, mkdtempSync, renameSync, rmSync } from 'node:fs';

console.log('Building the client into dist …');
mkdirSync('generated', { recursive: true });
const own = mkdtempSync('generated/build-');
// Of what the bundler says, only its faults are shown: it lists every file, and where they lie for now.
const { status } = spawnSync(`expo export -p web --output-dir ${own}/new`, {
  shell: true,
  stdio: ['inherit', 'ignore', 'inherit'],
});
// An interrupted bundler says 0 too; Ctrl+C must therefore end this process as well, as it does by itself.
if (status === 0) {
  if (existsSync('dist')) renameSync('dist', `${own}/last`);
  renameSync(`${own}/new`, 'dist');
}
rmSync(own, { recursive: true, force: true });
process.exitCode = status ?? 1;
