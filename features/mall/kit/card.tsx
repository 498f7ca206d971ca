import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { Picture } from '@/ui/media/picture';

import { MALL_COLORS, Mall } from './tokens';

export const MallCard = ({ style, ...card }: ComponentProps<typeof Mall.Card>) => (
  <Mall.Card {...card} style={[styles.card, style]} />
);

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
  card: { padding: 16, borderWidth: 0 },
  cover: { borderRadius: 12, backgroundColor: MALL_COLORS.primarySoft },
});
