/*
 * Draws rows of whatever type the caller has as a scrolling list, with keys made from the caller's
 * `idOf`, and holds the row styles that the member cards share.
 */
import { type ComponentProps, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keysOf } from '@/core/loading/rows';
import { AppList } from '@/ui/list/list';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

type GroupListProps<Row> = ComponentProps<typeof AppList<Row>> & {
  data: Row[];
  /** May repeat, or be empty. */
  idOf: (row: Row) => string;
};

/** Groups or their members, one card each. */
export function GroupList<Row>({ data, idOf, ...list }: GroupListProps<Row>) {
  // The keys line up with `data` by index. `idOf` should stay the same function from render to
  // render, or they are worked out again each time.
  const keys = useMemo(() => keysOf(data, idOf), [data, idOf]);
  // With an inset of 34 the frame reaches 34 lower and the content gets 14 + 34 = 48 of padding,
  // so the last row can still scroll clear of the bar.
  const { bottom } = useSafeAreaInsets();
  return (
    // The page ends above the phone's home bar, its rows don't.
    <View style={[styles.frame, { marginBottom: -bottom }]}>
      <AppList
        {...list}
        data={data}
        keyExtractor={(_, index) => keys[index]!}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        contentContainerStyle={{ paddingHorizontal: 12, paddingBottom: 14 + bottom }}
      />
    </View>
  );
}

export const rowStyles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 10, padding: 12 },
  texts: { flex: 1, gap: 2 },
  name: { ...TEXT.label, flexShrink: 1, color: TournamentColors.text, fontWeight: '800' },
  detail: { ...TEXT.note, color: TournamentColors.textMuted },
});

const styles = StyleSheet.create({
  frame: { flex: 1 },
});
