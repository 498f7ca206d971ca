import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

/** The picture of the native splash once more, so that the start shows no seam. */
export function StartupVisual() {
  return (
    <View style={styles.screen}>
      <Image
        accessibilityLabel=""
        source={require('@/assets/images/startup-launch-screen.png')}
        style={styles.picture}
        contentFit="contain"
        transition={0}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#05040C' },
  picture: { width: 200, height: 200 },
});
