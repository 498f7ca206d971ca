/*
 * Shows the hall of fame picture as a button that, when pressed, opens a notice saying the feature
 * is being updated. It leads nowhere else, and whether the notice is open is its only state.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AppNotice } from '@/ui/overlay/notice';
import { Press } from '@/ui/skinned/press';

export function HallOfFameBanner({ width }: { width: number }) {
  const [isDialogShown, setIsDialogShown] = useState(false);

  // The height follows from the width at 2.7 to 1, so 378 wide gives 140 high. The gradient comes
  // after the picture in order to lie over it, and darkens only the lower half.
  return (
    <>
      <Press
        accessibilityLabel="名人堂功能更新中"
        style={[styles.banner, { width, height: width / 2.7 }]}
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
      </Press>
      <AppNotice
        visible={isDialogShown}
        icon="trophy"
        title="功能更新中"
        message="名人堂功能正在更新中，敬请期待"
        onClose={() => setIsDialogShown(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  banner: { alignSelf: 'center', overflow: 'hidden', borderRadius: 18, backgroundColor: '#1E1458' },
});
