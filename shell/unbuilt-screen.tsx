import { Image } from 'expo-image';
import { Stack, useRouter, useSegments } from 'expo-router';
import { Pressable, StyleSheet, View } from 'react-native';

import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { goBack } from './go-back';

/** Stands in for the screens of areas that are still to come. */
export function UnbuiltScreen() {
  const router = useRouter();
  const onTab = useSegments()[0] === '(tabs)';

  const leave = () => (onTab ? openRoute('/events') : goBack(router));

  return (
    <View style={[styles.screen, !onTab && styles.ground]}>
      <Image source={require('@/assets/images/login-hero.png')} style={styles.picture} contentFit="contain" />
      <Text style={styles.title}>这里正在布置中</Text>
      <Text style={styles.message}>这个页面还没有开放，很快就会和你见面。</Text>
      <Pressable
        accessibilityRole="button"
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        onPress={leave}
      >
        <Text style={styles.label}>{onTab ? '去看赛事' : '返回'}</Text>
      </Pressable>
    </View>
  );
}

export function UnbuiltLayout() {
  return <Stack screenOptions={{ headerShown: false, contentStyle: styles.clear }} />;
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  ground: { backgroundColor: HOME_COLORS.background },
  clear: { backgroundColor: 'transparent' },
  picture: { width: 170, height: 180, marginBottom: 20 },
  title: { color: HOME_COLORS.text, fontSize: 20, lineHeight: 28, fontWeight: '800' },
  message: { marginTop: 8, color: HOME_COLORS.secondary, fontSize: 14, lineHeight: 22, textAlign: 'center' },
  button: {
    marginTop: 24,
    paddingHorizontal: 28,
    paddingVertical: 12,
    borderRadius: 23,
    backgroundColor: HOME_COLORS.primary,
  },
  pressed: { opacity: 0.72 },
  label: { color: HOME_COLORS.surface, fontSize: 15, lineHeight: 20, fontWeight: '700' },
});
