import { useEvent } from 'expo';
import { useIsFocused } from 'expo-router';
import { VideoView, useVideoPlayer } from 'expo-video';
import {
  type ComponentProps,
  type ComponentRef,
  type ReactNode,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { AppState, Platform, StyleSheet } from 'react-native';

import { pageUserAgent } from '@/core/platform/browser-page';

import { Dark } from '../../kits';
import { Spinner } from '../../spinner';

type VideoElement = ComponentRef<typeof VideoView> & { nativeRef: RefObject<HTMLVideoElement | null> };

export type PlayerProps = {
  source: string;
  /** A stream that its address doesn't tell of. */
  isHls?: boolean;
  /** Until there is a picture; a spinner without it. */
  cover?: ReactNode;
  contentFit?: 'cover' | 'contain';
  onError: () => void;
};

/**
 * An iPhone's browser loads no picture before a film is played: its button must lie on the cover. Elsewhere the film has
 * a ground of its own until then.
 */
const isOverCover = /iphone|ipad/i.test(pageUserAgent());

export function Player({ source, isHls, cover, contentFit = 'cover', onError }: PlayerProps) {
  const player = useVideoPlayer(isHls ? { uri: source, contentType: 'hls' } : source);
  const { status } = useEvent(player, 'statusChange', { status: player.status });
  const [hasPicture, setHasPicture] = useState(false);
  // A browser's first frame is usually drawn before anybody listens for it.
  if (status === 'readyToPlay' && !hasPicture) setHasPicture(true);

  // In the clean-up, since a covered list runs nothing else; a layout effect's comes while the player is still there.
  const isFocused = useIsFocused();
  useLayoutEffect(() => (isFocused ? () => player.pause() : undefined), [isFocused, player]);

  /** In a window of its own, behind which the app counts as left. */
  const isApart = useRef(false);
  const setApart = (next: boolean) => () => {
    isApart.current = next;
  };
  // A phone's player pauses by itself only while it plays, not while it buffers.
  useEffect(() => {
    const listener = AppState.addEventListener('change', (state) => {
      if (state !== 'active' && !isApart.current) player.pause();
    });
    return () => listener.remove();
  }, [player]);

  const view = useRef<VideoElement>(null);
  useEffect(() => {
    // In a browser a source that fails at once has done so before the player listens.
    if (status === 'error' || view.current?.nativeRef.current?.error) onError();
  }, [status, onError]);

  const wait = status === 'loading' && <Spinner color={Dark.skin.onSoft} style={styles.wait} />;
  const isCovered = !hasPicture && !!cover;
  return (
    <>
      {isOverCover && isCovered && cover}
      <VideoView
        ref={view}
        player={player as ComponentProps<typeof VideoView>['player']}
        nativeControls
        playsInline
        allowsPictureInPicture
        fullscreenOptions={{ enable: true }}
        contentFit={contentFit}
        style={styles.video}
        onFirstFrameRender={() => setHasPicture(true)}
        onFullscreenEnter={setApart(Platform.OS !== 'web')}
        onFullscreenExit={setApart(false)}
        onPictureInPictureStart={setApart(true)}
        onPictureInPictureStop={setApart(false)}
      />
      {!isOverCover && isCovered ? cover : wait}
    </>
  );
}

const styles = StyleSheet.create({
  // Over what comes before it.
  video: { position: 'relative', width: '100%', height: '100%' },
  wait: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
