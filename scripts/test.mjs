// Everything a change must pass, side by side; only what fails is printed at length.
import { spawn } from 'node:child_process';

const checks = {
  'types, phone': 'tsc --noEmit',
  'types, browser': 'tsc --noEmit -p tsconfig.web.json',
  'types, service': 'tsc -p service',
  lint: 'oxlint --deny-warnings',
  format: 'oxfmt --check',
  'unit tests': 'jest',
  'service tests': "node --test 'service/**/*.test.ts'",
  'browser flows': 'npm run --silent build && playwright test',
};

function run([name, command]) {
  const started = Date.now();
  return new Promise((resolve) => {
    const child = spawn(command, { shell: true, env: { ...process.env, FORCE_COLOR: '0' } });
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

const results = await Promise.all(Object.entries(checks).map(run));
const failed = results.filter((passed) => !passed).length;
console.log(`${results.length - failed} passed, ${failed} failed`);
process.exitCode = failed ? 1 : 0;
