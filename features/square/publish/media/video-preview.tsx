import { useIsFocused } from 'expo-router';
import { VideoView, useVideoPlayer } from 'expo-video';
import { type ComponentProps, useEffect } from 'react';
import { StyleSheet } from 'react-native';

export function VideoPreview({ uri }: { uri: string }) {
  const player = useVideoPlayer({ uri });
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) player.pause();
  }, [isFocused, player]);

  return (
    <VideoView
      player={player as ComponentProps<typeof VideoView>['player']}
      nativeControls
      playsInline
      contentFit="contain"
      style={styles.video}
    />
  );
}

const styles = StyleSheet.create({
  video: { width: '100%', height: '100%' },
});
