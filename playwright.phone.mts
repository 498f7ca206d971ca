import { defineConfig } from '@playwright/test';

import flows from './playwright.config.mts';

export default defineConfig(flows, {
  testMatch: '*.phone.ts',
  // Each run empties its folder, and that of the browser may run beside this one.
  outputDir: 'dist-phone/test-results',
});
