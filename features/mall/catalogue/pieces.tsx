import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle, useWindowDimensions } from 'react-native';

import { asNumber } from '@/core/api/readers';
import { FittedText } from '@/ui/fitted-text';
import { Picture } from '@/ui/media/picture';
import { APP_BACK_BUTTON_SIZE } from '@/ui/page/back-button';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MallBackButton } from '../kit/page';
import { MALL_COLORS, MALL_COLUMN } from '../kit/tokens';
import type { MallProduct } from '../records';

export const useContentWidth = () =>
  getPageContentWidth(useWindowDimensions().width, { horizontalInset: 16, maxWidth: 760 });

type TopBarProps = { title: string; onBack?: () => void; children?: ReactNode };

/** The title stands in the middle of the window, whatever lies on its right. */
export function TopBar({ title, onBack, children }: TopBarProps) {
  return (
    <View style={styles.bar}>
      <View style={styles.side}>
        <MallBackButton onPress={onBack} />
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <View style={[styles.side, styles.right]}>{children}</View>
    </View>
  );
}

export function ProductPicture({ source, style }: { source?: string; style: StyleProp<ViewStyle> }) {
  return (
    <Picture
      source={source}
      standIn={<Ionicons name="image-outline" size={36} color="#B49BE3" />}
      style={[styles.picture, style]}
    />
  );
}

export const priceText = (yuan: string) => `¥${asNumber(yuan).toFixed(2)}`;

export const hasPriceRange = ({ price_min, price_max }: MallProduct) => price_min !== price_max;

type PriceProps = { yuan: string; size: number; isLowest?: boolean };

export function Price({ yuan, size, isLowest = false }: PriceProps) {
  return (
    <FittedText style={[styles.price, { fontSize: size, lineHeight: Math.round(size * 1.35) }]}>
      {priceText(yuan)}
      {isLowest && <Text style={styles.from}> 起</Text>}
    </FittedText>
  );
}

const styles = StyleSheet.create({
  bar: { ...MALL_COLUMN, height: 58, flexDirection: 'row', alignItems: 'center' },
  side: { flex: 1, minWidth: APP_BACK_BUTTON_SIZE, flexDirection: 'row', gap: 8 },
  right: { justifyContent: 'flex-end' },
  title: { ...TEXT.heading, color: MALL_COLORS.ink, fontWeight: '700' },
  picture: { backgroundColor: MALL_COLORS.primarySoft },
  price: { color: MALL_COLORS.primary, fontWeight: '800' },
  from: { color: MALL_COLORS.muted, fontSize: 12, fontWeight: '400' },
});
