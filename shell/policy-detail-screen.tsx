import { LinearGradient } from 'expo-linear-gradient';
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { AppPageHeader } from '@/ui/page-header';
import { AppRichText } from '@/ui/rich-text';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { type PageContent, getPageContent } from './page-content';
import type { PolicyPageParams } from './policies';

/** Outside input: a parameter may be missing, or repeated and so a list. */
type LinkParams = Partial<Record<keyof PolicyPageParams, string | string[]>>;

const first = (value?: string | string[]) => [value].flat()[0] ?? '';

export function PolicyDetailScreen() {
  const router = useRouter();
  const { bottom, left, right } = useSafeAreaInsets();
  const params = useLocalSearchParams() as LinkParams;
  const id = first(params.id);
  const type = first(params.type) as PolicyPageParams['type'];
  const title = first(params.title);
  const [load, loader] = useLoader<PageContent>();

  const read = useCallback(
    (step: 'first' | 'refresh') =>
      void loader.load(step, () => getPageContent({ id, type, title: title || undefined }), { drop: 'now' }),
    [loader, id, type, title],
  );
  useEffect(() => read('first'), [read]);

  function leave() {
    if (router.canGoBack()) router.back();
    else router.dismissTo('/(tabs)/home');
  }

  return (
    <LinearGradient
      colors={[TournamentColors.background, '#F8FAFF', TournamentColors.backgroundTint]}
      style={[styles.screen, { paddingBottom: bottom, paddingLeft: left, paddingRight: right }]}
    >
      <AppPageHeader
        title={(load.is === 'ready' && load.data.title) || title || '协议详情'}
        titleColor={TournamentColors.text}
        backgroundColor="transparent"
        backButtonStyle={styles.back}
        onBackPress={leave}
      />
      <ScrollView nestedScrollEnabled contentContainerStyle={styles.content}>
        {load.is === 'loading' && (
          <View style={styles.notice}>
            <ActivityIndicator color={TournamentColors.accent} />
          </View>
        )}
        {load.is === 'failed' && (
          <View style={styles.notice}>
            <Text accessibilityRole="alert" style={styles.error}>
              {errorText(load.error, '内容加载失败')}
            </Text>
            <Pressable
              accessibilityRole="button"
              style={({ pressed }) => [styles.retry, pressed && styles.pressed]}
              onPress={() => read('refresh')}
            >
              <Text style={styles.retryLabel}>重新加载</Text>
            </Pressable>
          </View>
        )}
        {load.is === 'ready' && (
          <AppRichText html={load.data.detail} emptyText="暂未配置正文内容" style={styles.text} />
        )}
      </ScrollView>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  back: { borderWidth: 0, backgroundColor: 'transparent' },
  content: { paddingTop: 18, paddingHorizontal: 22, paddingBottom: 36 },
  text: { backgroundColor: 'transparent' },
  notice: { minHeight: 180, alignItems: 'center', justifyContent: 'center', gap: 16 },
  error: { color: TournamentColors.textMuted, fontSize: 14, lineHeight: 22, textAlign: 'center' },
  retry: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 24,
    borderRadius: 22,
    backgroundColor: TournamentColors.accentSoft,
  },
  retryLabel: { color: TournamentColors.accent, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  pressed: { opacity: 0.72 },
});
