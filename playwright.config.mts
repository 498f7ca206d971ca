import { availableParallelism } from 'node:os';

import { defineConfig } from '@playwright/test';

import { findChromium } from './scripts/chromium.mjs';

export default defineConfig({
  testDir: 'tests',
  testMatch: '*.flow.ts',
  fullyParallel: true,
  workers: Math.max(2, Math.ceil(availableParallelism() * 0.75)),
  // Loaded machines are slow, not wrong.
  timeout: 90_000,
  expect: { timeout: 20_000 },
  reporter: 'list',
  outputDir: 'test-results',
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'zh-CN',
    // A trace films every test; `playwright test --trace on` makes one when a picture isn't enough.
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: (await findChromium()) ?? undefined,
      args: [
        // A flow ends before it would gain from code that the browser has made quick.
        '--js-flags=--no-maglev --no-turbofan',
        // The pages of one browser then share what it has made of the scripts.
        '--renderer-process-limit=1',
      ],
    },
  },
});
