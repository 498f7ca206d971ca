import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { PLATFORM_ACTIVITY_COLORS as COLORS } from '../activity/constants';

type HeroCardProps = {
  title: string;
  text: string;
  /** Beside the texts; without it they stand in the middle. */
  emblem?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** The violet card that both pages begin with. */
export function HeroCard({ title, text, emblem, style }: HeroCardProps) {
  const aligned = !emblem && styles.centred;
  return (
    <LinearGradient
      colors={[COLORS.purple, COLORS.purpleLight]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[styles.card, style]}
    >
      <View aria-hidden style={StyleSheet.absoluteFill}>
        <View style={[styles.bubble, styles.upperBubble]} />
        <View style={[styles.bubble, styles.lowerBubble]} />
        <MaterialCommunityIcons name="star-four-points" size={16} color="#FFE58D" style={styles.rightSpark} />
        <MaterialCommunityIcons name="star-four-points" size={10} color={COLORS.border} style={styles.leftSpark} />
      </View>
      <View style={styles.texts}>
        <Text accessibilityRole="header" style={[styles.title, aligned]}>
          {title}
        </Text>
        <Text style={[styles.text, aligned]}>{text}</Text>
      </View>
      {emblem}
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 8, overflow: 'hidden', padding: 20, borderRadius: 24 },
  bubble: { position: 'absolute', width: 170, height: 170, borderRadius: 85, backgroundColor: 'rgba(255,255,255,0.1)' },
  upperBubble: { top: -70, right: -40 },
  lowerBubble: { bottom: -120, left: -50 },
  rightSpark: { position: 'absolute', top: 12, right: 14 },
  leftSpark: { position: 'absolute', top: 12, left: '22%' },
  texts: { flex: 1, gap: 2 },
  title: { color: COLORS.surface, fontSize: 28, lineHeight: 38, fontWeight: '800' },
  text: { ...TEXT.small, color: COLORS.surface },
  centred: { textAlign: 'center' },
});
