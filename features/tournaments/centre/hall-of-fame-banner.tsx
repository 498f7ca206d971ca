import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { AppDialog } from '@/ui/overlay/dialog';

export function HallOfFameBanner({ width }: { width: number }) {
  const [isDialogShown, setIsDialogShown] = useState(false);
  const close = () => setIsDialogShown(false);

  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="名人堂功能更新中"
        style={({ pressed }) => [styles.banner, { width, height: width / 2.7 }, pressed && styles.pressed]}
        onPress={() => setIsDialogShown(true)}
      >
        <Image
          accessibilityLabel=""
          source={require('@/assets/images/hall-of-fame-banner.png')}
          contentFit="cover"
          transition={120}
          style={StyleSheet.absoluteFill}
        />
        <LinearGradient
          colors={['rgba(5, 10, 24, 0)', 'rgba(5, 10, 24, 0.5)']}
          locations={[0.5, 1]}
          style={StyleSheet.absoluteFill}
        />
      </Pressable>
      <AppDialog
        visible={isDialogShown}
        icon="trophy"
        title="功能更新中"
        message="名人堂功能正在更新中，敬请期待"
        actions={[{ label: '知道了', variant: 'primary', onPress: close }]}
        onRequestClose={close}
      />
    </>
  );
}

const styles = StyleSheet.create({
  banner: { overflow: 'hidden', borderRadius: 18, backgroundColor: '#1E1458' },
  pressed: { opacity: 0.85 },
});
