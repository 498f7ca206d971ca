const preset = require('jest-expo/android/jest-preset');

// The list package ships modules that only the bundler understands.
const [packages, ...rest] = preset.transformIgnorePatterns;
const SOURCES = '\\.[jt]sx?$';
const [babel, options] = preset.transform[SOURCES];

module.exports = {
  preset: 'jest-expo/android',
  // No finger taps twice here, and most tests stop the clock.
  setupFiles: [...preset.setupFiles, '<rootDir>/scripts/no-second-touch.js'],
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  testPathIgnorePatterns: ['/node_modules/', '<rootDir>/(android|dist|service)/'],
  transform: { [SOURCES]: [babel, { ...options, plugins: [require.resolve('./scripts/import-as-require.cjs')] }] },
  transformIgnorePatterns: [packages.replace('react-native|', 'react-native|@shopify/flash-list|'), ...rest],
  // The first test of a file also pays for translating what it draws. Cold machines are slow, not wrong.
  testTimeout: 300_000,
  // A worker that has run a hundred files needs a second to give its memory back, which is no leak.
  workerGracefulExitTimeout: 5000,
  ...(process.env.FAILURES_ONLY && { silent: true, reporters: [['summary', { summaryThreshold: 0 }]] }),
};
