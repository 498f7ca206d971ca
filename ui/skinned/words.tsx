import { StyleSheet, View } from 'react-native';

import { Spinner } from '../spinner';
import { Text } from '../text';
import { TEXT } from '../text-sizes';
import type { Skin } from './skins';

export function createHeading(skin: Skin) {
  /** Over a card's content or a part of a page; `note` stands at its right. */
  return function Heading({ text, note }: { text: string; note?: string }) {
    return (
      <View style={styles.heading}>
        <Text accessibilityRole="header" style={[styles.title, { color: skin.text }]}>
          {text}
        </Text>
        {!!note && <Text style={[styles.note, { color: skin.muted }]}>{note}</Text>}
      </View>
    );
  };
}

export function createErrorLine(skin: Skin) {
  /** Nothing where there is no text. */
  return function ErrorLine({ text }: { text?: string | null }) {
    return text ? (
      <Text accessibilityRole="alert" style={[styles.error, { color: skin.danger }]}>
        {text}
      </Text>
    ) : null;
  };
}

export function createTag(skin: Skin) {
  const colors = { soft: skin.onSoft, muted: skin.muted, danger: skin.danger };

  /** A word on a small plate: a state, a kind. */
  return function Tag({ text, tone = 'soft' }: { text: string; tone?: keyof typeof colors }) {
    return (
      <View style={styles.tagPlace}>
        <View style={[styles.tag, { backgroundColor: skin.soft }]}>
          <Text numberOfLines={1} style={[styles.tagText, { color: colors[tone] }]}>
            {text}
          </Text>
        </View>
      </View>
    );
  };
}

export function createWait(skin: Skin) {
  /** A spinner within a page, with what it waits for; `PageState` is for a page that has nothing else to show. */
  return function Wait({ text }: { text?: string }) {
    return (
      <View style={styles.wait}>
        <Spinner size="small" color={skin.onSoft} />
        {!!text && <Text style={[styles.note, { color: skin.muted }]}>{text}</Text>}
      </View>
    );
  };
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { ...TEXT.title, flex: 1, fontWeight: '800' },
  note: TEXT.small,
  error: TEXT.small,
  // The plate is no wider than its word in a column, and stands where its row has it.
  tagPlace: { flexDirection: 'row' },
  tag: { paddingVertical: 2, paddingHorizontal: 8, borderRadius: 10 },
  tagText: { ...TEXT.note, fontWeight: '700' },
  wait: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
});
