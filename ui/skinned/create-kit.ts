import { createButton } from './button';
import { createCard } from './card';
import { createField, createFieldFrame } from './field';
import type { Skin } from './skins';
import { createTabLooks } from './tab-looks';
import { createCheckBox, createTick } from './tick';
import { createErrorLine, createHeading, createTag, createWait } from './words';

export type Kit = ReturnType<typeof createKit>;

/**
 * The pieces that every area needs, on one ground: `<Dark.Button label="保存" />`. Bound once for each skin, and so
 * light that the first page may bring them all.
 */
export const createKit = (skin: Skin) => ({
  skin,
  Button: createButton(skin),
  Card: createCard(skin),
  Heading: createHeading(skin),
  Field: createField(skin),
  fieldFrame: createFieldFrame(skin),
  ErrorLine: createErrorLine(skin),
  Tag: createTag(skin),
  Tick: createTick(skin),
  CheckBox: createCheckBox(skin),
  Wait: createWait(skin),
  tabs: createTabLooks(skin),
});
