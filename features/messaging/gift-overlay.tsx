import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { firstText } from '@/core/api/readers';
import { SvgaPlayer } from '@/ui/media/svga-player';
import { useNativeDriver } from '@/ui/native-driver';

import { getGiftAnimationUrl } from './gift-message';
import { GiftBanner, type GiftBannerItem } from './gifts/gift-banner';
import { GiftPicture } from './gifts/gift-picture';

export const GIFT_BANNER_DURATION_MS = 2600;
export const GIFT_EFFECT_DURATION_MS = 4200;

export type GiftAnimationItem = GiftBannerItem & {
  /** Names one display: a new key plays the same gift again. */
  animationKey?: unknown;
  svga?: unknown;
};

type OverlayProps = {
  gift?: GiftAnimationItem | null;
  mode?: 'svga' | 'banner';
  fullScreen?: boolean;
  fullScreenResizeMode?: 'cover' | 'contain';
  /** Keep it the same from drawing to drawing: a new one starts the display again. */
  onFinish?: () => void;
};

/** Shows one gift at a time over its parent, and takes no touches. A queue is the owner's business. */
export function ChatGiftAnimationOverlay({ gift, ...props }: OverlayProps) {
  const [owner, setOwner] = useState({ onFinish: props.onFinish, turn: 0 });
  if (owner.onFinish !== props.onFinish) setOwner({ onFinish: props.onFinish, turn: owner.turn + 1 });
  if (!gift) return null;

  const svga = getGiftAnimationUrl(gift);
  const name = firstText(gift.animationKey, `${svga}:${firstText(gift.image)}`);
  return <Display key={JSON.stringify([name, props.mode === 'banner', svga, owner.turn])} gift={gift} {...props} />;
}

function Display(props: OverlayProps & { gift: GiftAnimationItem }) {
  const { gift, fullScreen, fullScreenResizeMode = 'cover', onFinish } = props;
  const isBannerMode = props.mode === 'banner';
  const [hasFailed, setHasFailed] = useState(false);
  const [isOver, setIsOver] = useState(false);
  const hasTold = useRef(false);
  const { fade, motion } = useEntrance();

  function finish() {
    if (hasTold.current) return;
    hasTold.current = true;
    setIsOver(true);
    onFinish?.();
  }

  const runOut = useEffectEvent(finish);
  useEffect(() => {
    const timer = setTimeout(() => runOut(), isBannerMode ? GIFT_BANNER_DURATION_MS : GIFT_EFFECT_DURATION_MS);
    return () => clearTimeout(timer);
  }, [isBannerMode]);

  if (isOver) return null;
  const svga = getGiftAnimationUrl(gift);
  const showsBanner = isBannerMode || (hasFailed && firstText(gift.giftTitle) !== '');
  const plays = !showsBanner && svga !== '' && !hasFailed;
  const place = plays && fullScreen ? styles.full : [showsBanner ? styles.banner : styles.centre, motion];

  return (
    <View testID="gift-effect" style={styles.layer}>
      <Animated.View style={[place, fade]}>
        {showsBanner ? (
          <GiftBanner gift={gift} />
        ) : plays ? (
          <SvgaPlayer
            source={svga}
            resizeMode={fullScreen ? fullScreenResizeMode : 'contain'}
            onEnd={finish}
            onError={() => setHasFailed(true)}
          />
        ) : (
          <View style={styles.plate}>
            <GiftPicture source={firstText(gift.image)} size={138} />
          </View>
        )}
      </Animated.View>
    </View>
  );
}

/** Styles that fade in, grow and rise from the moment of mounting. */
function useEntrance() {
  const [{ opacity, scale, translateY }] = useState(() => ({
    opacity: new Animated.Value(0),
    scale: new Animated.Value(0.72),
    translateY: new Animated.Value(24),
  }));
  useEffect(() => {
    const entrance = Animated.parallel([
      Animated.timing(opacity, { toValue: 1, duration: 180, useNativeDriver }),
      Animated.spring(scale, { toValue: 1, friction: 6, tension: 90, useNativeDriver }),
      Animated.timing(translateY, { toValue: 0, duration: 220, useNativeDriver }),
    ]);
    entrance.start();
    return () => entrance.stop();
  }, [opacity, scale, translateY]);
  return { fade: { opacity }, motion: { transform: [{ translateY }, { scale }] } };
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 100,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  full: StyleSheet.absoluteFill,
  banner: { position: 'absolute', left: 12, right: 12, bottom: 112, alignItems: 'flex-start' },
  centre: { width: '100%', maxWidth: 520, height: '72%', alignItems: 'center', justifyContent: 'center' },
  plate: {
    width: 180,
    height: 180,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 90,
    backgroundColor: 'rgba(237, 229, 255, 0.94)',
    boxShadow: '0 12px 40px rgba(120, 40, 245, 0.32)',
  },
});
