import { Suspense, useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Dark } from '../kits';
import { lazyView } from '../lazy-view';
import { Spinner } from '../spinner';
import { Text } from '../text';
import { TEXT } from '../text-sizes';
import type { PlayerProps } from './inline-video/player';

/** It is heavy; one that can't be loaded has failed like one that can't play. */
const Player = lazyView<PlayerProps>(
  async () => (await import('./inline-video/player')).Player,
  function PlayerMissing({ onError }) {
    useEffect(onError, [onError]);
    return null;
  },
);

type InlineVideoProps = Omit<PlayerProps, 'onError'> & {
  /** For a host that shows something of its own in place of a video that can't be played. */
  onError?: () => void;
};

/** Fills its parent, and plays by its own controls only, while it is looked at. A new source needs a new `key`. */
export function InlineVideo({ onError, ...video }: InlineVideoProps) {
  const [hasFailed, setHasFailed] = useState(false);
  const fail = useCallback(() => setHasFailed(true), []);
  if (!hasFailed) {
    return (
      <Suspense fallback={video.cover ?? <Spinner color={Dark.skin.onSoft} style={styles.wait} />}>
        <Player {...video} onError={onError ?? fail} />
      </Suspense>
    );
  }
  return (
    <View style={styles.failure}>
      <Text accessibilityRole="alert" style={styles.words}>
        视频暂时无法播放
      </Text>
      <Dark.Button look="soft" isSmall label="重试" onPress={() => setHasFailed(false)} />
    </View>
  );
}

const styles = StyleSheet.create({
  wait: StyleSheet.absoluteFill,
  failure: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  words: { ...TEXT.body, color: Dark.skin.text },
});
