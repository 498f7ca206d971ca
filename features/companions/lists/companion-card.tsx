import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { GOLD } from '@/features/orders/texts';
import { Dark } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import type { CompanionCardModel } from '../card-model';
import { getCardScale, scaleSizes, scaleValue } from '../card-scale';
import { VIOLET } from '../colors';
import { CompanionVoicePill } from '../voice-pill';
import { PortraitArt, type PortraitArtProps } from './portrait-art';

type CompanionCardProps = PortraitArtProps & { cardWidth: number; onPress: (item: CompanionCardModel) => void };

const shade = (opacity: number) => `rgba(5, 8, 24, ${opacity})`;
const SHADES = [shade(0), shade(0), shade(0.22), shade(0.4), shade(0.58), shade(0.78)] as const;
const SHADE_STOPS = [0, 0.21, 0.3, 0.5, 0.75, 1] as const;

export const CompanionCard = memo(function CompanionCard(props: CompanionCardProps) {
  const { item, cardWidth, placeholderVariant, onPress } = props;
  const scale = getCardScale(cardWidth);
  const font = (fontSize: number, lineHeight: number) => scaleSizes({ fontSize, lineHeight }, scale);

  return (
    <View style={[styles.card, { width: cardWidth, height: Math.min(260, 1.34 * cardWidth) }]}>
      <Press
        accessibilityLabel={`查看${item.name}的主页`}
        description={[item.gameTitle, item.priceText, item.rating && `评分${item.rating}`].filter(Boolean).join('，')}
        style={styles.face}
        onPress={() => onPress(item)}
      >
        <PortraitArt item={item} placeholderVariant={placeholderVariant} />
        {item.gameTitle !== '' && (
          <Text numberOfLines={1} style={[styles.game, font(11, 15)]}>
            {item.gameTitle}
          </Text>
        )}
        <LinearGradient colors={SHADES} locations={SHADE_STOPS} style={styles.information}>
          <Text numberOfLines={1} style={[styles.name, font(18, 23)]}>
            {item.name}
          </Text>
          <Text numberOfLines={1} style={[styles.description, font(12, 16)]}>
            {item.description || item.title}
          </Text>
          {item.priceText !== '' && (
            <Text numberOfLines={1} style={[styles.price, font(13, 17)]}>
              {item.priceText}
            </Text>
          )}
          <View style={styles.roomForBottomRow} />
        </LinearGradient>
      </Press>
      <View style={styles.bottomRow}>
        {item.voiceUrl !== '' && (
          <CompanionVoicePill id={item.id} voiceUrl={item.voiceUrl} voiceSeconds={item.voiceSeconds} scale={scale} />
        )}
        {item.rating !== '' && (
          <View style={styles.ratingPlace}>
            <LinearGradient
              colors={VIOLET}
              style={[styles.rating, scaleSizes({ height: 26, borderRadius: 13, paddingHorizontal: 9, gap: 4 }, scale)]}
            >
              <Ionicons name="star" size={scaleValue(13, scale)} color={GOLD} />
              <Text style={[styles.ratingText, font(12, 16)]}>{item.rating}</Text>
            </LinearGradient>
          </View>
        )}
      </View>
    </View>
  );
});

/** A portrait may be white just where the words lie. */
const LEGIBLE = { textShadowColor: shade(0.9), textShadowOffset: { width: 0, height: 1 }, textShadowRadius: 3 };

const styles = StyleSheet.create({
  card: { overflow: 'hidden', borderRadius: 18, backgroundColor: Dark.skin.card },
  face: { flex: 1, justifyContent: 'flex-end' },
  game: {
    position: 'absolute',
    top: 10,
    left: 10,
    maxWidth: '62%',
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderRadius: 11,
    backgroundColor: shade(0.56),
    color: '#FFFFFF',
    fontWeight: '700',
  },
  information: { paddingTop: 84, paddingHorizontal: 12, paddingBottom: 10 },
  name: { ...LEGIBLE, color: '#FFFFFF', fontWeight: '900' },
  description: { ...LEGIBLE, marginTop: 1, color: '#EDE7FF' },
  price: { marginTop: 2, color: GOLD, fontWeight: '800' },
  roomForBottomRow: { minHeight: 28, marginTop: 6 },
  bottomRow: {
    position: 'absolute',
    right: 12,
    bottom: 10,
    left: 12,
    flexDirection: 'row',
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  ratingPlace: { marginLeft: 'auto', pointerEvents: 'none' },
  rating: { flexDirection: 'row', alignItems: 'center' },
  ratingText: { color: '#FFFFFF', fontWeight: '800' },
});
