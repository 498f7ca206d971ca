import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { goBack } from '@/shell/go-back';
import { AppPageHeader } from '@/ui/page/page-header';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { Text } from '@/ui/text';

import { COLORS, FRAME } from './colors';

/** Of the pages behind "我的"; the event centre keeps clear of the status bar itself. */
export function SubpageHeader({ title }: { title: string }) {
  const router = useRouter();
  return (
    <AppPageHeader
      title={title}
      backgroundColor="transparent"
      includeTopInset={false}
      onBackPress={() => goBack(router, '/events/my')}
    />
  );
}

/** The padding that centres a list's rows, while the whole window scrolls them. */
export function useColumn(maxWidth?: number) {
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  return { paddingHorizontal: (width - getPageContentWidth(width, { maxWidth })) / 2, paddingBottom: bottom + 24 };
}

export const Gap = () => <View style={styles.gap} />;

type MoreButtonProps = { label: string; isLoading: boolean; onPress: () => void };

export function MoreButton({ label, isLoading, onPress }: MoreButtonProps) {
  const text = isLoading ? '加载中' : label;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text}
      disabled={isLoading}
      style={({ pressed }) => [styles.more, (pressed || isLoading) && styles.dimmed]}
      onPress={onPress}
    >
      <Text style={styles.label}>{text}</Text>
      <MaterialCommunityIcons name="chevron-down" size={20} color={COLORS.accent} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  gap: { height: 12 },
  more: { ...FRAME, height: 46, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', marginTop: 12 },
  dimmed: { opacity: 0.6 },
  label: { color: COLORS.accent, fontSize: 14, fontWeight: '700' },
});
