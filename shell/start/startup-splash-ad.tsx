import { Image } from 'expo-image';
import type { Href } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Linking, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getOrCreateDeviceId } from '@/core/account/device-id';
import { getSessionToken } from '@/core/account/session';
import { randomUuid } from '@/core/platform/random-uuid';
import { openWebPage } from '@/ui/open-web-page';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { type SplashAd, recordSplashAdEvent } from './splash-ad';
import { type SplashAdTarget, resolveSplashAdClick } from './splash-ad-click';

/** A picture that doesn't come must not hold up the start. */
const LOAD_LIMIT_MS = 3000;

type StartupSplashAdProps = {
  ad: SplashAd;
  /** May come more than once. With a screen of the app, when the user tapped an ad for one. */
  onFinish: (next?: Href) => void;
};

export function StartupSplashAd({ ad, onFinish }: StartupSplashAdProps) {
  const { top, right } = useSafeAreaInsets();
  const [loaded, setLoaded] = useState(false);
  const [skippable, setSkippable] = useState(false);
  const clicked = useRef(false);

  const timeIsUp = useEffectEvent(() => {
    if (!clicked.current) onFinish();
  });

  useEffect(() => {
    const timer = setTimeout(() => timeIsUp(), loaded ? ad.duration_seconds * 1000 : LOAD_LIMIT_MS);
    return () => clearTimeout(timer);
  }, [ad, loaded]);

  useEffect(() => {
    if (!loaded) return;
    const timer = setTimeout(() => setSkippable(true), ad.skip_after_seconds * 1000);
    return () => clearTimeout(timer);
  }, [ad, loaded]);

  async function open() {
    if (clicked.current) return;
    clicked.current = true;
    await reportClick(ad).catch(() => {});
    const target = resolveSplashAdClick(ad.click_action);
    if (target.kind === 'native_route') return onFinish(target.href);
    await leaveFor(target).catch(() => {});
    onFinish();
  }

  return (
    <View style={styles.screen}>
      <Pressable accessibilityRole="button" accessibilityLabel="开屏广告" style={styles.screen} onPress={open}>
        <Image
          accessibilityLabel=""
          source={ad.image_url}
          style={styles.screen}
          contentFit="cover"
          onLoad={() => setLoaded(true)}
          onError={() => onFinish()}
        />
      </Pressable>
      {skippable && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="跳过开屏广告"
          hitSlop={8}
          style={({ pressed }) => [styles.skip, { top: top + 12, right: right + 16 }, pressed && styles.pressed]}
          onPress={() => onFinish()}
        >
          <Text style={styles.skipLabel}>跳过</Text>
        </Pressable>
      )}
    </View>
  );
}

async function reportClick({ id, show_id }: SplashAd) {
  const [install_id, token] = await Promise.all([
    getOrCreateDeviceId().catch(() => undefined),
    getSessionToken().catch(() => ''),
  ]);
  await recordSplashAdEvent({ event_id: randomUuid(), event_type: 'click', ad_id: id, show_id, install_id, token });
}

async function leaveFor(target: SplashAdTarget) {
  if (target.kind === 'web_url') return openWebPage(target.url);
  if (target.kind === 'third_app' && ((await opens(target.scheme)) || (await opens(target.universalLink)))) return;
  if ('fallbackUrl' in target && target.fallbackUrl) await openWebPage(target.fallbackUrl);
}

/** Just tried: Android hides from the app which others could open an address. */
const opens = async (address: string | null) =>
  address !== null &&
  Linking.openURL(address).then(
    () => true,
    () => false,
  );

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#05040C' },
  skip: {
    position: 'absolute',
    paddingHorizontal: 16,
    paddingVertical: 7,
    borderRadius: 16,
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  skipLabel: { ...TEXT.body, color: '#FFFFFF' },
  pressed: { opacity: 0.72 },
});
