import { StyleSheet } from 'react-native';

import { TEXT } from '../text-sizes';
import type { Skin } from './skins';

/** For a `TabRow` or `TabStrip`. */
export function createTabLooks(skin: Skin) {
  const accent = typeof skin.main === 'string' ? skin.main : skin.main[0];
  return {
    /** Two to four views of one thing, in a trough. */
    pill: StyleSheet.create({
      row: { padding: 4, borderRadius: 22, backgroundColor: skin.soft },
      tab: {
        flex: 1,
        minHeight: 36,
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'center',
        gap: 6,
        borderRadius: 18,
      },
      selectedTab: { backgroundColor: accent },
      pressedTab: { opacity: 0.75 },
      label: { ...TEXT.body, color: skin.muted, fontWeight: '700' },
      selectedLabel: { color: skin.onMain },
    }),
    /** The parts of a page, on a card of their own. */
    underline: StyleSheet.create({
      row: { borderRadius: 14, backgroundColor: skin.card, boxShadow: skin.boxShadow },
      tab: { flex: 1, alignItems: 'center', gap: 4, paddingTop: 12, paddingBottom: 8 },
      pressedTab: { opacity: 0.75 },
      label: { ...TEXT.body, color: skin.muted },
      selectedLabel: { color: skin.onSoft, fontWeight: '800' },
      mark: { width: 20, height: 3, borderRadius: 2 },
      selectedMark: { backgroundColor: skin.onSoft },
    }),
  };
}
