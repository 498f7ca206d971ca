import { useEvent } from 'expo';
import { useIsFocused } from 'expo-router';
import { VideoView, useVideoPlayer } from 'expo-video';
import { type ComponentProps, type ComponentRef, type RefObject, useEffect, useRef } from 'react';
import { ActivityIndicator, AppState, Platform, StyleSheet, View } from 'react-native';

import { TournamentColors } from '@/ui/tokens';

type VideoElement = ComponentRef<typeof VideoView> & { nativeRef: RefObject<HTMLVideoElement | null> };

export type TournamentMatchVideoProps = { source: string; isHls?: boolean; onError: () => void };

/** Plays one replay, only while it is looked at. Its host decides what takes its place after a failure. */
export function TournamentMatchVideo({ source, isHls = false, onError }: TournamentMatchVideoProps) {
  const player = useVideoPlayer(isHls ? { uri: source, contentType: 'hls' } : { uri: source });
  const { status } = useEvent(player, 'statusChange', { status: player.status });
  const isFocused = useIsFocused();
  const view = useRef<VideoElement>(null);
  const isFullScreen = useRef(false);

  useEffect(() => {
    if (!isFocused) player.pause();
  }, [isFocused, player]);

  // A phone's player pauses by itself only while it plays, not while it buffers.
  useEffect(() => {
    const listener = AppState.addEventListener('change', (state) => {
      // Android's full screen is a window of its own, behind which the app counts as left.
      const isStillWatched = isFullScreen.current && Platform.OS !== 'web';
      if (state !== 'active' && !isStillWatched) player.pause();
    });
    return () => listener.remove();
  }, [player]);

  useEffect(() => {
    // In a browser a source that fails at once has done so before the player listens.
    const hasFailed = status === 'error' || view.current?.nativeRef.current?.error;
    if (hasFailed) onError();
  }, [status, onError]);

  return (
    <View style={styles.frame}>
      <VideoView
        ref={view}
        player={player as ComponentProps<typeof VideoView>['player']}
        nativeControls
        fullscreenOptions={{ enable: true }}
        onFullscreenEnter={() => (isFullScreen.current = true)}
        onFullscreenExit={() => (isFullScreen.current = false)}
        contentFit="contain"
        style={styles.video}
      />
      {status === 'loading' && <ActivityIndicator color={TournamentColors.accent} style={styles.loading} />}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    width: '100%',
    aspectRatio: 16 / 9,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: '#0B1026',
  },
  video: { width: '100%', height: '100%' },
  loading: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
