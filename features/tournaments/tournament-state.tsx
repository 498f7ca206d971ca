import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

type TournamentStateProps = {
  icon: MaterialIconName;
  iconSize?: number;
  title: string;
  actionLabel?: string;
  onActionPress?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** What a dark page of the event centre shows in place of rows: loading, failed or empty. */
export function TournamentState({
  icon,
  iconSize = 26,
  title,
  actionLabel,
  onActionPress,
  style,
}: TournamentStateProps) {
  return (
    <View style={[styles.box, style]}>
      <MaterialCommunityIcons name={icon} size={iconSize} color="#8F8AB8" />
      <Text style={styles.title}>{title}</Text>
      {actionLabel && (
        <Pressable
          accessibilityRole="button"
          hitSlop={8}
          style={({ pressed }) => [styles.action, pressed && styles.pressed]}
          onPress={onActionPress}
        >
          <Text style={styles.actionLabel}>{actionLabel}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    minHeight: 104,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 16,
    borderWidth: 1,
    borderColor: 'rgba(126, 98, 196, 0.28)',
    borderRadius: 14,
    backgroundColor: 'rgba(16, 22, 48, 0.72)',
  },
  title: { color: '#B9B5D6', fontSize: 13, lineHeight: 19, textAlign: 'center' },
  action: {
    marginTop: 4,
    paddingHorizontal: 18,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: '#8E45FF',
    borderRadius: 15,
  },
  pressed: { opacity: 0.7 },
  actionLabel: { color: '#C9A8FF', fontSize: 13, lineHeight: 18, fontWeight: '700' },
});
