import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { goBack } from '@/shell/go-back';
import { APP_BACK_BUTTON_SIZE, AppBackButton } from '@/ui/back-button';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

type TopBarProps = {
  title: string;
  /** One button on the right. */
  children?: ReactNode;
};

export function TopBar({ title, children }: TopBarProps) {
  const router = useRouter();
  return (
    <View style={styles.bar}>
      <AppBackButton
        iconColor={TournamentColors.text}
        style={styles.back}
        onPress={() => goBack(router, '/events')}
      />
      <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <View style={styles.right}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  back: { borderColor: TournamentColors.line, backgroundColor: TournamentColors.surface },
  title: {
    flex: 1,
    color: TournamentColors.text,
    fontSize: 18,
    lineHeight: 24,
    fontWeight: '800',
    textAlign: 'center',
  },
  right: { width: APP_BACK_BUTTON_SIZE },
});
