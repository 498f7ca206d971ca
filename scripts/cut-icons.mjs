// The icon fonts and their tables of names weigh 2 MB, and the client draws a small part of them. This cuts both down
// to the names that stand quoted in the sources. A name put together at run time is missed, and drawn as "?".
// The fonts become part of the code: a browser never asks again for one that a broken line kept from it.
import { globSync, mkdirSync, readFileSync, realpathSync, renameSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';

import subsetFont from 'subset-font';

const SETS = ['Ionicons', 'MaterialCommunityIcons'];
const SOURCES = '{app,core,features,shell,ui}/**/*.{ts,tsx}';
const WHOLE = 'node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons';
const CUT = 'generated/icons';

function quotedWords(root) {
  const files = globSync(SOURCES, { cwd: root }).filter((file) => !/\.test\.tsx?$/.test(file));
  const text = files.map((file) => readFileSync(join(root, file), 'utf8')).join('\n');
  return new Set(text.match(/(?<=['"`])[a-z0-9-]+(?=['"`])/g));
}

/** Writes the cut files, and tells for the path of each whole one which stands in for it. */
export async function cutIcons(root) {
  const words = quotedWords(root);
  const standIns = new Map();
  const replace = (whole, content) => {
    const cut = join(root, CUT, `${basename(whole, '.json')}.json`);
    // Another build may run beside this one: it finds the whole file, old or new.
    const own = `${cut}.${process.pid}`;
    writeFileSync(own, JSON.stringify(content));
    renameSync(own, cut);
    standIns.set(whole, cut);
  };

  mkdirSync(join(root, CUT), { recursive: true });
  for (const set of SETS) {
    const table = realpathSync(join(root, WHOLE, `glyphmaps/${set}.json`));
    const font = realpathSync(join(root, WHOLE, `Fonts/${set}.ttf`));
    const used = Object.entries(JSON.parse(readFileSync(table, 'utf8'))).filter(([name]) => words.has(name));
    const glyphs = String.fromCodePoint(...used.map(([, codePoint]) => codePoint));
    const cutFont = await subsetFont(readFileSync(font), glyphs, { targetFormat: 'woff2' });
    replace(table, Object.fromEntries(used));
    replace(font, { uri: `data:font/woff2;base64,${cutFont.toString('base64')}` });
  }
  return standIns;
}
