import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo, useMemo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import type { GiftItem } from '@/core/commerce/gifts';
import { keysOf } from '@/core/loading/rows';
import { Home } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { Diamonds } from './diamonds';
import { getGiftImage, getGiftPrice, getGiftTitle, isGiftLocked } from './gift-item';
import { GiftPicture } from './gift-picture';

type GiftGridProps = { gifts?: GiftItem[]; loading: boolean; selected: number; onSelect: (index: number) => void };

export function GiftGrid({ gifts, loading, selected, onSelect }: GiftGridProps) {
  const keys = useMemo(() => keysOf(gifts ?? [], (gift) => gift.id), [gifts]);
  if (!gifts) {
    return (
      <View style={[styles.area, styles.vacant]}>
        {loading ? (
          <PageState is="loading" kit={Home} text="正在加载礼物" />
        ) : (
          <PageState is="empty" kit={Home} icon="gift-outline" text="暂无礼物" />
        )}
      </View>
    );
  }
  return (
    <View style={styles.area}>
      <AppList
        data={gifts}
        numColumns={4}
        extraData={selected}
        keyExtractor={(_, index) => keys[index]!}
        renderItem={({ item, index }) => (
          <GiftTile item={item} index={index} active={index === selected} onPress={onSelect} />
        )}
      />
    </View>
  );
}

type GiftTileProps = { item: GiftItem; index: number; active: boolean; onPress: (index: number) => void };

const GiftTile = memo(function GiftTile({ item, index, active, onPress }: GiftTileProps) {
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={active}
      style={[styles.tile, active && styles.active]}
      onPress={() => onPress(index)}
    >
      <View>
        <GiftPicture source={getGiftImage(item)} size={54} />
        {isGiftLocked(item) && (
          <View style={styles.lock}>
            <MaterialCommunityIcons name="lock" size={20} color="#FFFFFF" />
          </View>
        )}
      </View>
      <Text numberOfLines={1} style={styles.title}>
        {getGiftTitle(item)}
      </Text>
      <Diamonds size={11}>{getGiftPrice(item)}</Diamonds>
      {item.nobilityName ? (
        <Text numberOfLines={1} style={styles.nobility}>
          {item.nobilityName}
        </Text>
      ) : null}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  area: { height: 248, flexShrink: 1, marginHorizontal: -3 },
  vacant: { justifyContent: 'center' },
  tile: {
    minHeight: 112,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    margin: 3,
    padding: 4,
    borderWidth: 1.5,
    borderColor: 'transparent',
    borderRadius: 14,
    backgroundColor: TournamentColors.surfaceMuted,
  },
  active: { borderColor: HOME_COLORS.primary, backgroundColor: TournamentColors.accentWash },
  lock: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: 'rgba(23, 23, 67, 0.45)',
  },
  title: { ...TEXT.note, maxWidth: '100%', fontWeight: '700', color: HOME_COLORS.text },
  nobility: {
    ...TEXT.tiny,
    position: 'absolute',
    top: 2,
    right: 2,
    maxWidth: '90%',
    paddingHorizontal: 5,
    borderRadius: 7,
    fontWeight: '800',
    color: '#7A4A00',
    backgroundColor: '#FFDF8E',
  },
});
