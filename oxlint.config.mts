import { defineConfig } from 'oxlint';

const framework = {
  name: 'react-native',
  importNames: [
    'Text',
    'TextInput',
    'Alert',
    'FlatList',
    'SectionList',
    'Modal',
    'RefreshControl',
    'ActivityIndicator',
  ],
  message: 'Use the one of ui/.',
};
const webBrowser = {
  name: 'expo-web-browser',
  importNames: ['openBrowserAsync'],
  message: 'Use openWebPage of ui/: it checks the address and gives the page no hold on the app.',
};
/** Whether an answer was lost is decided once, in core/deeds.ts. */
const refusals = {
  name: '@/core/api/api-error',
  importNames: ['wasRefused'],
  message: 'Make it a deed (core/deeds.ts): that tells a refusal from a lost answer.',
};

// An override replaces the whole options of a rule, so every layer gets a list of its own.
const limits = (
  patterns: { regex?: string; group?: string[]; message: string }[],
  paths: { name: string; importNames: string[]; message: string }[] = [framework, webBrowser, refusals],
) => ({
  'no-restricted-imports': ['error', { paths, patterns }] as [
    'error',
    { paths: typeof paths; patterns: typeof patterns },
  ],
});
const above = (...layers: string[]) => ({
  regex: `^(@|\\.\\.(/\\.\\.)*)/(${layers.join('|')})/`,
  message: 'Imports go app → features → shell → ui → core.',
});
// A 'use dom' file goes by its @/ path even at home: see types/dom-view.d.ts.
const otherArea = { group: ['@/features/*/*/**', '!@/**/*.dom'], message: 'Of another area only its top-level files.' };
const leaving = (climb: string) => ({ regex: `^${climb}`, message: 'Leave an area by its @/ path.' });
const anyArea = { regex: '^\\.\\./', message: 'The frame and the art of the service know no area.' };

export default defineConfig({
  ignorePatterns: ['node_modules', 'dist', '.expo', 'android', 'ios'],
  plugins: ['import', 'typescript', 'react'],
  rules: {
    'import/no-cycle': 'error',
    'no-empty-pattern': ['error', { allowObjectPatternsAsParameters: true }],
    // The types know these, but a phone's engine does not; tsconfig.phone.json refuses the rest.
    'no-restricted-properties': [
      'error',
      { property: 'toSorted', message: 'A phone lacks it: sort a copy.' },
      { object: 'Animated', property: 'loop', message: 'It keeps a browser busy in every frame: use Looping of ui/.' },
      { object: 'Intl', allowProperties: ['Collator', 'DateTimeFormat', 'NumberFormat'], message: 'A phone lacks it.' },
    ],
    ...limits([]),
  },
  overrides: [
    // None of these runs in a phone's engine.
    {
      files: ['service/**', 'scripts/**', 'tests/**', '**/*.{test,web,dom}.*'],
      rules: { 'no-restricted-properties': 'off' },
    },
    { files: ['core/**'], rules: limits([above('ui', 'shell', 'features', 'app')]) },
    { files: ['ui/**'], rules: limits([above('shell', 'features', 'app')], []) },
    { files: ['shell/**'], rules: limits([above('features', 'app')]) },
    { files: ['features/*/*'], rules: limits([above('app'), otherArea, leaving('\\.\\./')]) },
    { files: ['features/*/*/**'], rules: limits([above('app'), otherArea, leaving('\\.\\./\\.\\./')]) },
    { files: ['service/frame/*', 'service/art/*'], rules: limits([anyArea]) },
  ],
});
