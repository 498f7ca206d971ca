import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DarkPage } from '@/ui/page/dark-page';
import { AppPageHeader } from '@/ui/page/page-header';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';

const MAX_WIDTH = 430;
const HEADER_INSET = 16;

type TeamPageProps = { title: string; onBackPress: () => void; children: ReactNode };

/** A header over one scrolling column. The layout of the event centre pads the top inset. */
export function TeamPage({ title, onBackPress, children }: TeamPageProps) {
  const { top, bottom } = useSafeAreaInsets();
  const width = getPageContentWidth(useWindowDimensions().width, { maxWidth: MAX_WIDTH });
  return (
    <DarkPage>
      <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={top} style={styles.page}>
        <AppPageHeader
          title={title}
          backgroundColor="transparent"
          contentMaxWidth={MAX_WIDTH + 2 * HEADER_INSET}
          includeTopInset={false}
          onBackPress={onBackPress}
        />
        <ResponsiveScreen keyboardShouldPersistTaps="handled">
          <View style={[styles.column, { width, paddingBottom: bottom }]}>{children}</View>
        </ResponsiveScreen>
      </KeyboardAvoidingView>
    </DarkPage>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { alignSelf: 'center', gap: 14 },
});
