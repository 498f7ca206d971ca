const preset = require('jest-expo/android/jest-preset');

// The list package ships modules that only the bundler understands.
const [packages, ...rest] = preset.transformIgnorePatterns;

module.exports = {
  preset: 'jest-expo/android',
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  testPathIgnorePatterns: ['/node_modules/', '/android/', '/dist/', '/service/'],
  transformIgnorePatterns: [packages.replace('react-native|', 'react-native|@shopify/flash-list|'), ...rest],
};
