import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { Picture } from '@/ui/media/picture';

import { MALL_COLORS } from './tokens';

export function MallCard({ children, style }: { children?: ReactNode; style?: StyleProp<ViewStyle> }) {
  return <View style={[styles.card, style]}>{children}</View>;
}

type MallCoverProps = {
  source?: string;
  size?: number;
  /** Stands in for a picture that is missing. */
  icon?: IoniconName;
};

/** The square picture beside a line of goods. */
export function MallCover({ source, size = 72, icon = 'image-outline' }: MallCoverProps) {
  return (
    <Picture
      source={source}
      standIn={<Ionicons name={icon} size={size * 0.36} color="#B49BE3" />}
      style={[styles.cover, { width: size, height: size }]}
    />
  );
}

const styles = StyleSheet.create({
  card: { padding: 16, borderRadius: 18, backgroundColor: MALL_COLORS.surface },
  cover: { borderRadius: 12, backgroundColor: MALL_COLORS.primarySoft },
});
