import { defineConfig } from '@playwright/test';

import flows from './playwright.config.mts';

export default defineConfig(flows, {
  testMatch: '*.measure.ts',
  // A second browser or a trace would be measured along.
  workers: 1,
  use: { trace: 'off', savesData: false, launchOptions: { ...flows.use?.launchOptions, args: [] } },
  reporter: './tests/measure-table.ts',
});
