import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';

import { COMPANION_COLORS, DARK_CARD } from '../colors';
import type { ReceivedGiftItem } from './records';
import { texts } from './text-styles';

/** One kind of gift that somebody has received, as wide as its parent. */
export const GiftCard = memo(function GiftCard({ item }: { item: ReceivedGiftItem }) {
  return (
    <View style={styles.tile}>
      <Picture
        source={item.image}
        contentFit="contain"
        standIn={<Ionicons name="gift-outline" size={36} color={COMPANION_COLORS.accent} />}
        style={styles.picture}
      />
      <LinearGradient colors={['rgba(5, 10, 24, 0)', 'rgba(5, 10, 24, 0.5)']} locations={[0.5, 1]} style={styles.foot}>
        <Text numberOfLines={1} style={[texts.support, styles.title]}>
          {item.title}
        </Text>
        <Text numberOfLines={1} style={[texts.caption, styles.count]}>{`x${item.count}`}</Text>
      </LinearGradient>
    </View>
  );
});

const styles = StyleSheet.create({
  tile: { ...DARK_CARD, aspectRatio: 0.88, overflow: 'hidden', borderRadius: 14, backgroundColor: '#1B1F4B' },
  picture: { position: 'absolute', top: '10%', right: '12%', bottom: 44, left: '12%' },
  foot: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', padding: 6 },
  title: { color: COMPANION_COLORS.text },
  count: { color: COMPANION_COLORS.price },
});
