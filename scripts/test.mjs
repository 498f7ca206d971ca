// Everything a change must pass, side by side; only what fails is printed at length.
// `npm test -- AREA` keeps types, lint and format whole, and of the tests runs only that area's.
import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { availableParallelism, devNull } from 'node:os';

const areas = process.argv.slice(2);
const isArea = (name) =>
  /^[\w-]+$/.test(name) &&
  (['core', 'ui'].includes(name) || ['features', 'service', 'tests'].some((root) => existsSync(`${root}/${name}`)));

// A slip in the name would otherwise pass, with no test run.
const unknown = areas.filter((name) => !isArea(name));
if (unknown.length > 0) {
  console.error(`No such area: ${unknown.join(', ')}. Name a folder of features/, service/ or tests/, or core or ui.`);
  process.exit(1);
}

const anyArea = `(${areas.join('|')})`;
// The tests over the table of addresses take their areas from here.
if (areas.length > 0) process.env.TEST_AREAS = areas.join(',');
const only = areas.length
  ? {
      flows: `--pass-with-no-tests --grep "(^| )${anyArea}/|@screens"`,
      units: `--passWithNoTests "./(features/|tests/)?${anyArea}/"`,
      service: areas.map((area) => `"service/${area}/**/*.test.ts"`).join(' '),
    }
  : { flows: '', units: '', service: '"service/**/*.test.ts"' };

const half = Math.ceil(availableParallelism() / 2);

// The longest first, so that the short ones fill the time beside it.
const checks = Object.entries({
  'browser flows': `npm run --silent build && playwright test --reporter=dot ${only.flows}`,
  // The bundler lists its files on standard output, and its faults on the other.
  'phone flows': `npm run --silent build:phone > ${devNull} && playwright test -c playwright.phone.mts --workers=${half} --reporter=dot ${only.flows}`,
  'types, app and tests': 'tsc --noEmit',
  'types, phone': 'tsc --noEmit -p tsconfig.phone.json',
  'types, browser': 'tsc --noEmit -p tsconfig.web.json',
  'types, service': 'tsc -p service',
  lint: 'oxlint --deny-warnings',
  format: 'oxfmt --check',
  'unit tests': `jest --maxWorkers=${half} ${only.units}`,
  'service tests': `node --test --test-reporter=dot --test-concurrency=${half} ${only.service}`,
});

function run([name, command]) {
  const started = Date.now();
  return new Promise((resolve) => {
    const child = spawn(command, { shell: true, env: { ...process.env, FORCE_COLOR: '0', FAILURES_ONLY: '1' } });
    let output = '';
    child.stdout.on('data', (text) => (output += text));
    child.stderr.on('data', (text) => (output += text));
    child.on('close', (code) => {
      const passed = code === 0;
      const seconds = ((Date.now() - started) / 1000).toFixed(0);
      console.log(`${passed ? '✓' : '✗'} ${name} (${seconds} s)${passed ? '' : `\n${output}`}`);
      resolve(passed);
    });
  });
}

// Each lane takes the next check that waits: all at once would starve a small machine.
const waiting = checks.values();
let failed = 0;
async function lane() {
  for (const check of waiting) if (!(await run(check))) failed++;
}
await Promise.all(Array.from({ length: Math.max(2, half) }, lane));
console.log(`${checks.length - failed} passed, ${failed} failed`);
process.exitCode = failed ? 1 : 0;
