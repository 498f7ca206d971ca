/*
 * Draws the gifts on offer as tiles, with a notice over them for loading, failure or an empty
 * list. GiftGrid gets the offer, the load and the sizes as props, while a tile takes chooseGift
 * from the visit; a press thus writes to the drawer's store, and the changed offer is what marks
 * the tile. A locked gift can be chosen like another and is turned down at the sending.
 */
import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { type Load, failureText, runningStep } from '@/core/loading/loader';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { VoiceRoomGift } from '../replies';
import { Room, RoomIcon, RoomTag } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS, resolveAssetUrl } from '../room/rules';
import { useVisit } from '../room/visit';
import { choiceStyles } from './choice-styles';
import type { GiftDrawerMetrics } from './drawer-metrics';
import { type GiftOffer, isGiftLocked } from './gift-offer';

type GiftGridProps = { offer: GiftOffer; load: Load<unknown>; metrics: GiftDrawerMetrics };

export function GiftGrid({ offer: { gifts, gift: chosen, emptyText }, load, metrics }: GiftGridProps) {
  // Asked of the load and not of the list, since tiles from an earlier reading may still be on
  // show.
  const loading = runningStep(load) !== undefined;
  const spacing = { gap: metrics.gridGap, paddingVertical: metrics.giftGridVerticalPadding };
  // The chosen tile is found by identity, so the offer's gift has to be one of the very objects in
  // its list. The place is part of the key, which keeps keys unique where an id occurs twice. With
  // no tiles and no loading, a failure text goes before the offer's own text for an empty list.
  return (
    <View style={styles.area}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={[styles.grid, spacing]}>
        {gifts.map((gift, place) => (
          <GiftTile key={`${place}-${gift.id}`} gift={gift} isChosen={gift === chosen} metrics={metrics} />
        ))}
      </ScrollView>
      {/* Over the tiles of the last opening, which would jump if it stood among them. */}
      {loading && (
        <View style={styles.notice}>
          <Room.Wait />
        </View>
      )}
      {!loading && gifts.length === 0 && (
        <View style={styles.notice}>
          <RoomIcon name="gift-outline" size={38} color={COLORS.line} />
          <Text style={styles.emptyText}>{failureText(load, '礼物列表加载失败') || emptyText}</Text>
        </View>
      )}
    </View>
  );
}

type GiftTileProps = { gift: VoiceRoomGift; isChosen: boolean; metrics: GiftDrawerMetrics };

/**
 * Memoised so that a new choice need redraw just the tile that loses the mark and the one that
 * gains it. That holds as long as the gift objects and the metrics keep their identity between
 * renders.
 */
const GiftTile = memo(function GiftTile({ gift, isChosen, metrics }: GiftTileProps) {
  const { chooseGift } = useVisit().giftDrawer;
  // The height follows from the width: a tile of 83 is 83 / 0.82, about 101, high. Its picture has
  // a side of 52, and the icon that stands in for it 0.54 of that, about 28.
  const { giftTileWidth: width, giftTileAspectRatio: aspectRatio, giftTileImageSize: side } = metrics;
  const isFromBag = gift.source === 'bag';
  return (
    <Press
      accessibilityRole="radio"
      accessibilityLabel={`选择礼物${gift.title}`}
      aria-checked={isChosen}
      style={[choiceStyles.pill, styles.tile, { width, aspectRatio }, isChosen && choiceStyles.chosen]}
      onPress={() => chooseGift(gift.id)}
    >
      <View>
        <Picture
          source={resolveAssetUrl(gift.image)}
          contentFit="contain"
          style={{ width: side, height: side }}
          standIn={<RoomIcon name="gift" size={side * 0.54} color={COLORS.pink} />}
        />
        {isGiftLocked(gift) && (
          <View style={styles.lock}>
            <RoomIcon name="lock" size={20} />
          </View>
        )}
      </View>
      <Text numberOfLines={1} style={styles.title}>
        {gift.title}
      </Text>
      <View style={styles.amount}>
        <RoomIcon name={isFromBag ? 'package-variant-closed' : 'diamond-stone'} size={11} color={COLORS.cyan} />
        <Text style={styles.amountText}>{isFromBag ? `x ${gift.num}` : gift.money}</Text>
      </View>
      {!!gift.nobilityName && <RoomTag text={gift.nobilityName} style={styles.nobility} />}
    </Press>
  );
});

/**
 * Shared by the notice and the lock. Without the const assertion the alignment values would widen
 * to string and no longer fit the style types.
 */
const cover = { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The notice lets touches through, so the tiles beneath it can still be scrolled and pressed while
 * a reading runs.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 1 },
  notice: { ...cover, gap: 8, pointerEvents: 'none' },
  emptyText: { color: COLORS.muted, fontSize: 13 },
  tile: { paddingHorizontal: 3, borderRadius: 12 },
  lock: { ...cover, backgroundColor: 'rgba(17, 28, 70, 0.6)', borderRadius: 10 },
  title: { ...TEXT.note, maxWidth: '100%', marginTop: 2, color: COLORS.ink },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  amountText: { ...TEXT.caption, color: COLORS.muted, fontWeight: '700' },
  nobility: { position: 'absolute', top: 3, right: 3 },
});
