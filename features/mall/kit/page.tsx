import Ionicons from '@expo/vector-icons/Ionicons';
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { goBack } from '@/shell/go-back';
import type { IoniconName } from '@/ui/icon-names';
import { APP_BACK_BUTTON_SIZE, AppBackButton } from '@/ui/page/back-button';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MALL_COLORS, MALL_COLUMN, Mall } from './tokens';

export const goBackInMall = () => goBack(router, '/mall');

export function MallBackButton({ onPress }: { onPress?: () => void }) {
  return <AppBackButton iconColor={MALL_COLORS.ink} style={styles.back} onPress={onPress} />;
}

type MallPageProps = { title: string; onBack?: () => void; rightElement?: ReactNode; children?: ReactNode };

export function MallPage({ title, onBack = goBackInMall, rightElement, children }: MallPageProps) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={styles.page}>
      <View style={[styles.header, { paddingTop: top }]}>
        <View style={styles.headerRow}>
          <MallBackButton onPress={onBack} />
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <View style={styles.slot}>{rightElement}</View>
        </View>
      </View>
      {children}
    </View>
  );
}

type MallHeaderButtonProps = {
  icon: IoniconName;
  label: string;
  /** A spinner in place of the glyph, and no presses. */
  busy?: boolean;
  onPress: () => void;
};

export const MallHeaderButton = ({ icon, label, busy = false, onPress }: MallHeaderButtonProps) => (
  <Press accessibilityLabel={label} disabled={busy} style={styles.slot} onPress={onPress}>
    {busy ? <Mall.Wait /> : <Ionicons name={icon} size={22} color={MALL_COLORS.ink} />}
  </Press>
);

/** The bar below a page's scrolling part, clear of the bottom safe area; `style` is that of its row. */
export function MallFooter({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.footer, { paddingBottom: bottom }]}>
      <View style={[styles.footerRow, style]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: MALL_COLORS.background },
  header: { backgroundColor: MALL_COLORS.surface },
  headerRow: { ...MALL_COLUMN, height: 58, flexDirection: 'row', alignItems: 'center', gap: 8 },
  back: { borderColor: MALL_COLORS.line, backgroundColor: MALL_COLORS.surface },
  title: { ...TEXT.heading, flex: 1, color: MALL_COLORS.ink, fontWeight: '600', textAlign: 'center' },
  slot: { width: APP_BACK_BUTTON_SIZE, height: APP_BACK_BUTTON_SIZE, alignItems: 'center', justifyContent: 'center' },
  footer: { borderTopWidth: 1, borderTopColor: MALL_COLORS.line, backgroundColor: MALL_COLORS.surface },
  footerRow: { ...MALL_COLUMN, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10 },
});
