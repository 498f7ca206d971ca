import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { APP_BACK_BUTTON_SIZE, AppBackButton } from '@/ui/page/back-button';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

type TopBarProps = {
  title: string;
  /** The way back without a plate of its own. */
  isPlain?: boolean;
  onBackPress: () => void;
  /** One button on the right. */
  children?: ReactNode;
};

/** Heads the light pages of a tournament. */
export function TopBar({ title, isPlain = false, onBackPress, children }: TopBarProps) {
  return (
    <View style={styles.bar}>
      <AppBackButton
        iconColor={TournamentColors.text}
        style={isPlain ? styles.plain : styles.plate}
        onPress={onBackPress}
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
  plate: { borderColor: TournamentColors.line, backgroundColor: TournamentColors.surface },
  plain: { borderWidth: 0, backgroundColor: 'transparent' },
  title: {
    ...TEXT.heading,
    flex: 1,
    color: TournamentColors.text,
    fontWeight: '800',
    textAlign: 'center',
  },
  right: { width: APP_BACK_BUTTON_SIZE },
});
