// Builds the client and measures it; `npm run measure -- AREA` runs only that area's cases.
import { spawnSync } from 'node:child_process';
import { globSync } from 'node:fs';

const areas = process.argv.slice(2);
const unknown = areas.filter((area) => !/^[\w-]+$/.test(area) || !globSync(`tests/${area}/**/*.measure.ts`).length);
if (unknown.length > 0) {
  console.error(`Nothing to measure for: ${unknown.join(', ')}. An area's cases are tests/AREA/*.measure.ts.`);
  process.exit(1);
}

const run = (command) => spawnSync(command, { shell: true, stdio: ['ignore', 'inherit', 'inherit'] }).status === 0;
const folders = areas.map((area) => `tests/${area}/`).join(' ');

const passed = run('npm run --silent build') && run(`playwright test -c playwright.measure.mts ${folders}`);
process.exitCode = passed ? 0 : 1;
