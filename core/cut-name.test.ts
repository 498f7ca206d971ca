import { cutName } from './cut-name';

it.each([
  ['八个字的战队名字', '八个字的战队名字'],
  ['九个字的战队的名字', '九个字的战队的名...'],
  ['🐳🐳🐳🐳🐳🐳🐳🐳', '🐳🐳🐳🐳🐳🐳🐳🐳'],
  [undefined, ''],
])('%s is shown as %s', (name, shown) => expect(cutName(name, 8)).toBe(shown));
