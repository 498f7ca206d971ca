import { Image } from 'expo-image';
import { memo, useMemo } from 'react';
import { Animated, StyleSheet, View, useWindowDimensions } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import { resolvePageWindowWidth } from '@/ui/page/page-metrics';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { PLATFORM_ACTIVITY_COLORS as COLORS, PLATFORM_ACTIVITY_LAYOUT as LAYOUT } from '../activity/constants';
import type { PlatformLotteryPrize } from '../activity/prizes';
import { PLATFORM_ACTIVITY_ASSETS as ASSETS } from './assets';
import { PrizeIcon, prizeOffer } from './prize-list';

/** How far the wheel reaches up into the card above it. */
export const WHEEL_OVERLAP = 92;

const GLOW = 15;
/** In the disc's own 360 × 360. */
const CENTRE = 180;
const RADIUS = 166;

/** With more prizes than these a label gets narrow, loses its title, and goes. */
const MOST_WIDE = 8;
const MOST_TITLED = 12;
const MOST_LABELLED = 20;

type LotteryWheelProps = { prizes: PlatformLotteryPrize[]; rotation: Animated.Value };

/** Sector 0 begins at the top and the others follow clockwise: `platformWheelStop` counts on that. */
export function LotteryWheel({ prizes, rotation }: LotteryWheelProps) {
  const size = Math.min(LAYOUT.wheelSize, resolvePageWindowWidth(useWindowDimensions().width) - 2 * LAYOUT.inset);
  const rotate = useMemo(
    () => rotation.interpolate({ inputRange: [0, 360], outputRange: ['0deg', '360deg'] }),
    [rotation],
  );
  return (
    <View style={[styles.stage, { width: size, height: size + 24 }]}>
      <View testID="lottery-wheel-frame" style={{ width: size, height: size }}>
        <Image accessibilityLabel="" source={ASSETS.wheelGlow} contentFit="contain" style={styles.glow} />
        <Animated.View testID="lottery-wheel-rotating" style={[StyleSheet.absoluteFill, { transform: [{ rotate }] }]}>
          <Face prizes={prizes} size={size} />
        </Animated.View>
        <View aria-hidden testID="lottery-wheel-pointer" style={styles.pointer}>
          <Svg width="100%" height="100%" viewBox="0 0 36 90" preserveAspectRatio="none">
            <Path
              d="M18 3L33 87Q18 77 3 87Z"
              fill={COLORS.gold}
              stroke="#FFFFFF"
              strokeWidth={3}
              strokeLinejoin="round"
            />
            <Path d="M18 7V80L6 84Z" fill="#FFE38A" />
          </Svg>
        </View>
        <Image
          accessibilityLabel=""
          testID="lottery-wheel-center"
          source={ASSETS.wheelCenter}
          contentFit="contain"
          style={styles.hub}
        />
      </View>
    </View>
  );
}

/** The offset from the centre of what lies `turns` of a full turn clockwise from the top. */
function offsetAt(turns: number, radius: number) {
  const angle = turns * 2 * Math.PI;
  return { x: radius * Math.sin(angle), y: -radius * Math.cos(angle) };
}

/** No sector of two or more is over half a turn, so none needs the large arc. */
function sectorPath(index: number, count: number): string {
  const [from, to] = [index, index + 1].map((edge) => {
    const { x, y } = offsetAt(edge / count, RADIUS);
    return `${(CENTRE + x).toFixed(3)} ${(CENTRE + y).toFixed(3)}`;
  });
  return `M${CENTRE} ${CENTRE}L${from}A${RADIUS} ${RADIUS} 0 0 1 ${to}Z`;
}

const Face = memo(({ prizes, size }: { prizes: PlatformLotteryPrize[]; size: number }) => {
  const count = prizes.length;
  return (
    <>
      <Svg aria-hidden width={size} height={size} viewBox="0 0 360 360">
        {count === 1 ? (
          <Circle cx={CENTRE} cy={CENTRE} r={RADIUS} fill={COLORS.lavender} />
        ) : (
          prizes.map((_, index) => (
            <Path
              key={index}
              d={sectorPath(index, count)}
              fill={index % 2 ? COLORS.goldLight : COLORS.lavender}
              stroke="#D8B8FF"
              strokeWidth={1}
            />
          ))
        )}
      </Svg>
      {count <= MOST_LABELLED &&
        prizes.map((prize, index) => <Label key={index} prize={prize} index={index} count={count} size={size} />)}
      <Image accessibilityLabel="" source={ASSETS.wheelRing} contentFit="contain" style={StyleSheet.absoluteFill} />
    </>
  );
});

type LabelProps = { prize: PlatformLotteryPrize; index: number; count: number; size: number };

function Label({ prize, index, count, size }: LabelProps) {
  const isDense = count > MOST_TITLED;
  const width = isDense ? 18 : count > MOST_WIDE ? 42 : 64;
  const { x, y } = offsetAt((index + 0.5) / count, size * 0.305);
  const type = prize.prize_type;
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={`${prize.title}，${prizeOffer(prize)}`}
      style={[styles.label, { width, left: size / 2 + x - width / 2, top: size / 2 + y - 25 }]}
    >
      <PrizeIcon
        type={type}
        size={isDense ? 16 : 24}
        couponSize={isDense ? 18 : 28}
        color={type === 'score' || type === 'thanks' ? COLORS.gold : COLORS.purple}
      />
      {!isDense && (
        <Text numberOfLines={2} style={styles.title}>
          {prize.title}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // Turned, the layer's corners reach over what stands below the wheel.
  stage: { marginTop: -WHEEL_OVERLAP, alignSelf: 'center', justifyContent: 'center', pointerEvents: 'none' },
  glow: { position: 'absolute', top: -GLOW, right: -GLOW, bottom: -GLOW, left: -GLOW },
  pointer: { position: 'absolute', top: '25%', left: '45%', width: '10%', height: '25%' },
  hub: { position: 'absolute', top: '37.5%', left: '37.5%', width: '25%', height: '25%' },
  // As high as twice its offset, so that an icon without a title stays in the middle of its narrow sector.
  label: { position: 'absolute', minHeight: 50, alignItems: 'center', justifyContent: 'center', gap: 4 },
  title: { ...TEXT.tiny, color: COLORS.text, fontWeight: '600', textAlign: 'center' },
});
