/*
 * Draws a short coloured label, or nothing when visible is false, so callers can list their badges
 * without conditions.
 */
import { StyleSheet } from 'react-native';

import { Text } from '@/ui/text';

import { SquareColors } from './look';

type SquareBadgeProps = { visible: boolean; color?: 'purple' | 'green'; children: string };

export function SquareBadge({ visible, color = 'purple', children }: SquareBadgeProps) {
  // The colour's name is also the style's key, so a new colour needs an entry below.
  return visible && <Text style={[styles.badge, styles[color]]}>{children}</Text>;
}

const styles = StyleSheet.create({
  badge: { paddingHorizontal: 7, borderRadius: 6, fontSize: 11, lineHeight: 19, fontWeight: '700' },
  purple: { backgroundColor: SquareColors.accentSoft, color: SquareColors.accent },
  green: { backgroundColor: '#E5F7EE', color: '#1B8A5A' },
});
