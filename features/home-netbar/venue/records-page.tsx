/*
 * Wraps its children in a scrolling, centred column of limited width, with a back button on top
 * that scrolls away with them.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Home } from '@/ui/kits';
import { HOME_LAYOUT } from '@/ui/tokens';

type RecordsPageProps = { backLabel: string; onBack: () => void; children?: ReactNode };

/** The page around lottery records, those of one venue or of all. */
export function RecordsPage({ backLabel, onBack, children }: RecordsPageProps) {
  // The top inset moves the whole scroll view, so content never slides under the status bar. The
  // bottom one pads the content instead: an inset of 34 leaves 58 below the last record.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      style={{ marginTop: top }}
      contentContainerStyle={[styles.column, { paddingBottom: bottom + 24 }]}
    >
      <Home.Button look="word" label={`‹ ${backLabel}`} style={styles.back} onPress={onBack} />
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  column: {
    width: '100%',
    maxWidth: HOME_LAYOUT.maxWidth,
    alignSelf: 'center',
    paddingTop: 12,
    paddingHorizontal: HOME_LAYOUT.inset,
  },
  back: { alignSelf: 'flex-start', marginVertical: 0 },
});
