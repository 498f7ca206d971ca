import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { FittedText } from '@/ui/fitted-text';
import { Press } from '@/ui/skinned/press';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import type { MeServiceItem } from './entries';
import { MeFeatureIcon } from './feature-icon';

type IconGridProps = { items: MeServiceItem[]; columns?: number; onItemPress: (item: MeServiceItem) => void };

export function IconGrid({ items, columns = 5, onItemPress }: IconGridProps) {
  return (
    <View style={styles.grid}>
      {items.map((item) => (
        <Press key={item.label} style={[styles.tile, { width: `${100 / columns}%` }]} onPress={() => onItemPress(item)}>
          {'featureIcon' in item ? (
            <MeFeatureIcon kind={item.featureIcon} />
          ) : (
            <Image accessibilityLabel="" source={item.icon} contentFit="contain" style={styles.picture} />
          )}
          <FittedText style={styles.label}>{item.label}</FittedText>
        </Press>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 14 },
  tile: { alignItems: 'center', gap: 5 },
  picture: { width: 48, height: 48 },
  label: { ...TEXT.note, color: HOME_COLORS.text, textAlign: 'center' },
});
