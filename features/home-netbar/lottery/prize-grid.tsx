import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { useStore } from '@/core/store';
import { Home } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { netbarDrawCost, netbarPauseReason, prizeImageSource } from '../lottery-rules';
import type { NetbarLotteryPool, NetbarPrize } from '../records';
import { LOTTERY_COLORS, netbarLotteryStyles as look } from '../venue-look';
import type { Lottery } from './lottery';

type PrizeGridProps = { pool: NetbarLotteryPool; columns: number; frames: Lottery['frame'] };

export const PrizeGrid = memo(function PrizeGrid({ pool, columns, frames }: PrizeGridProps) {
  const frame = useStore(frames);
  const { prizes, prize_validity_days, thanks_bp } = pool;
  const keys = keysOf(prizes, ({ id }) => id);

  return (
    <View style={styles.pool}>
      <Text style={look.note}>
        {`每抽${netbarDrawCost(pool)}积分 · 奖品中奖后${prize_validity_days}天内有效 · 谢谢参与${thanks_bp / 100}%`}
      </Text>
      {pool.paused && <Text style={styles.paused}>{`抽奖暂停：${netbarPauseReason(pool.pause_reason)}`}</Text>}
      {prizes.length > 0 ? (
        <View style={styles.grid}>
          {prizes.map((prize, index) => (
            <PrizeCell
              key={keys[index]}
              prize={prize}
              columns={columns}
              ring={frame?.activeId !== prize.id ? null : frame.lit ? 'lit' : 'dim'}
            />
          ))}
        </View>
      ) : (
        <PageState
          is="empty"
          kit={Home}
          icon="gift-outline"
          text="暂无已审核奖品"
          hint="网吧完成奖品配置并通过审核后，这里会展示可抽取奖品。"
        />
      )}
    </View>
  );
});

type PrizeCellProps = { prize: NetbarPrize; columns: number; ring: 'lit' | 'dim' | null };

/** A frame draws two cells anew: the one that the ring leaves, and the one it comes to. */
const PrizeCell = memo(function PrizeCell({ prize, columns, ring }: PrizeCellProps) {
  const { id, name, image, content, available } = prize;
  return (
    <View testID={`netbar-prize-${id}`} style={[styles.place, { width: `${100 / columns}%` }]}>
      <View style={styles.cell}>
        <Text style={[styles.badge, !available && styles.soldOut]}>{available ? '精选好礼' : '已售罄'}</Text>
        <Picture
          source={prizeImageSource(image)}
          contentFit="contain"
          standIn={<MaterialCommunityIcons name="gift-outline" size={40} color={HOME_COLORS.primaryEnd} />}
          style={[styles.picture, !available && styles.faded]}
        />
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <Text numberOfLines={2} style={styles.content}>
          {content}
        </Text>
        <Text style={available ? styles.chance : styles.gone}>
          {available ? `${(prize.effective_probability_bp / 100).toFixed(2)}%` : '已售罄 · 不参与抽取'}
        </Text>
        {ring && <View testID="netbar-prize-highlight" style={[styles.ring, ring === 'dim' && styles.faded]} />}
      </View>
    </View>
  );
});

const GAP = 8;
const RADIUS = 14;

const styles = StyleSheet.create({
  pool: { gap: 10 },
  paused: {
    ...TEXT.small,
    padding: 10,
    borderRadius: 12,
    backgroundColor: '#FFF6E0',
    color: LOTTERY_COLORS.warm,
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -GAP / 2 },
  place: { padding: GAP / 2 },
  cell: {
    flexGrow: 1,
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 4,
    paddingTop: 24,
    paddingBottom: 8,
    borderWidth: 1,
    borderColor: LOTTERY_COLORS.line,
    borderRadius: RADIUS,
    backgroundColor: HOME_COLORS.surface,
    overflow: 'hidden',
  },
  badge: {
    position: 'absolute',
    top: 0,
    left: 0,
    paddingHorizontal: 8,
    borderBottomRightRadius: 10,
    backgroundColor: LOTTERY_COLORS.wash,
    color: HOME_COLORS.primary,
    fontSize: 10,
    lineHeight: 18,
  },
  soldOut: { backgroundColor: HOME_COLORS.muted, color: HOME_COLORS.secondary },
  picture: { width: 56, height: 56, marginBottom: 2, borderRadius: 12, backgroundColor: LOTTERY_COLORS.line },
  name: { ...TEXT.small, color: HOME_COLORS.text, fontWeight: '700', textAlign: 'center' },
  content: { ...TEXT.caption, flexGrow: 1, color: HOME_COLORS.secondary, textAlign: 'center' },
  chance: { ...TEXT.small, color: HOME_COLORS.primary, fontWeight: '700' },
  gone: { color: HOME_COLORS.secondary, fontSize: 10, lineHeight: 18, textAlign: 'center' },
  faded: { opacity: 0.4 },
  ring: {
    position: 'absolute',
    inset: 0,
    borderWidth: 3,
    borderColor: '#FFB020',
    borderRadius: RADIUS - 1,
    backgroundColor: 'rgba(255, 201, 79, 0.16)',
  },
});
