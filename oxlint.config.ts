import { defineConfig } from 'oxlint';

const framework = {
  name: 'react-native',
  importNames: ['Text', 'TextInput', 'Alert', 'FlatList', 'SectionList', 'Modal', 'RefreshControl'],
  message: 'Use the one of ui/.',
};

// An override replaces the whole options of a rule, so every layer gets a list of its own.
const limits = (patterns: { regex: string; message: string }[], paths = [framework]) => ({
  'no-restricted-imports': ['error', { paths, patterns }] as [
    'error',
    { paths: typeof paths; patterns: typeof patterns },
  ],
});
const above = (...layers: string[]) => ({
  regex: `^(@|\\.\\.(/\\.\\.)*)/(${layers.join('|')})/`,
  message: 'Imports go app → features → shell → ui → core.',
});
const otherArea = { regex: '^@/features/[^/]+/.+/', message: 'Of another area only its top-level files.' };
const leaving = (climb: string) => ({ regex: `^${climb}`, message: 'Leave an area by its @/ path.' });

export default defineConfig({
  ignorePatterns: ['node_modules', 'dist', '.expo', 'android', 'ios'],
  plugins: ['import', 'typescript', 'react'],
  rules: {
    'import/no-cycle': 'error',
    'no-empty-pattern': ['error', { allowObjectPatternsAsParameters: true }],
    ...limits([]),
  },
  overrides: [
    { files: ['core/**'], rules: limits([above('ui', 'shell', 'features', 'app')]) },
    { files: ['ui/**'], rules: limits([above('shell', 'features', 'app')], []) },
    { files: ['shell/**'], rules: limits([above('features', 'app')]) },
    { files: ['features/*/*'], rules: limits([above('app'), otherArea, leaving('\\.\\./')]) },
    { files: ['features/*/*/**'], rules: limits([above('app'), otherArea, leaving('\\.\\./\\.\\./')]) },
  ],
});
