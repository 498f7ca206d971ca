import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { texts } from '@/features/orders/texts';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';

import type { ReceivedGiftItem } from './records';

/** One kind of gift that somebody has received, as wide as its parent. */
export const GiftCard = memo(function GiftCard({ item }: { item: ReceivedGiftItem }) {
  return (
    <Dark.Card style={styles.tile}>
      <Picture
        source={item.image}
        contentFit="contain"
        standIn={<Ionicons name="gift-outline" size={36} color={Dark.skin.onSoft} />}
        style={styles.picture}
      />
      <LinearGradient colors={['rgba(5, 10, 24, 0)', 'rgba(5, 10, 24, 0.5)']} locations={[0.5, 1]} style={styles.foot}>
        <Text numberOfLines={1} style={[texts.support, styles.title]}>
          {item.title}
        </Text>
        <Text numberOfLines={1} style={[texts.caption, texts.price]}>{`x${item.count}`}</Text>
      </LinearGradient>
    </Dark.Card>
  );
});

const styles = StyleSheet.create({
  tile: { aspectRatio: 0.88, overflow: 'hidden', padding: 0, backgroundColor: '#1B1F4B' },
  picture: { position: 'absolute', top: '10%', right: '12%', bottom: 44, left: '12%' },
  foot: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', padding: 6 },
  title: { color: Dark.skin.text },
});
