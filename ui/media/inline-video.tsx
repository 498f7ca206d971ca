import { useEvent } from 'expo';
import { useIsFocused } from 'expo-router';
import { VideoView, useVideoPlayer } from 'expo-video';
import { type ComponentProps, type ReactNode, useLayoutEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

export type InlineVideoProps = { source: string; cover?: ReactNode; contentFit?: 'cover' | 'contain' };

/** Fills its parent, and plays by its own controls only. A new source needs a new `key`. */
export function InlineVideo({ source, cover, contentFit = 'cover' }: InlineVideoProps) {
  const player = useVideoPlayer(source);
  const { status } = useEvent(player, 'statusChange', { status: player.status });
  const [hasPicture, setHasPicture] = useState(false);
  // A browser's first frame is usually drawn before anybody listens for it.
  if (status === 'readyToPlay' && !hasPicture) setHasPicture(true);

  // In the clean-up, since a covered list runs nothing else; a layout effect's comes while the player is still there.
  const isFocused = useIsFocused();
  useLayoutEffect(() => (isFocused ? () => player.pause() : undefined), [isFocused, player]);

  return (
    <>
      <VideoView
        player={player as ComponentProps<typeof VideoView>['player']}
        nativeControls
        playsInline
        allowsPictureInPicture
        fullscreenOptions={{ enable: true }}
        contentFit={contentFit}
        style={styles.video}
        onFirstFrameRender={() => setHasPicture(true)}
      />
      {!hasPicture && cover}
    </>
  );
}

const styles = StyleSheet.create({
  video: { width: '100%', height: '100%' },
});
