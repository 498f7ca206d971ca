import { LinearGradient } from 'expo-linear-gradient';
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { AppPageHeader } from '@/ui/page/page-header';
import { PageState } from '@/ui/page/page-state';
import { AppRichText } from '@/ui/rich-text/rich-text';
import { TournamentColors } from '@/ui/tokens';

import { goBack } from '../go-back';
import { type PageContent, getPageContent } from './page-content';
import type { PolicyPageParams } from './policies';

export function PolicyDetailScreen() {
  const router = useRouter();
  const { bottom, left, right } = useSafeAreaInsets();
  const params = useLocalSearchParams();
  const id = getParamText(params.id);
  const type = getParamText(params.type) as PolicyPageParams['type'];
  const title = getParamText(params.title);
  const [load, loader] = useLoader<PageContent>();

  const read = useCallback(
    (step: 'first' | 'refresh') =>
      void loader.load(step, () => getPageContent({ id, type, title: title || undefined }), { drop: 'now' }),
    [loader, id, type, title],
  );
  useEffect(() => read('first'), [read]);

  return (
    <LinearGradient
      colors={[TournamentColors.background, '#F8FAFF', TournamentColors.backgroundTint]}
      style={[styles.screen, { paddingBottom: bottom, paddingLeft: left, paddingRight: right }]}
    >
      <AppPageHeader
        // Over a failure the words of a link would stand for a page that is none.
        title={(load.is === 'ready' && load.data.title) || (load.is !== 'failed' && title) || '协议详情'}
        titleColor={TournamentColors.text}
        backgroundColor="transparent"
        backButtonStyle={styles.back}
        onBackPress={() => goBack(router)}
      />
      <ScrollView nestedScrollEnabled tabIndex={0} contentContainerStyle={styles.content}>
        {load.is === 'loading' && <PageState is="loading" />}
        {load.is === 'failed' && (
          <PageState
            is="failed"
            text={errorText(load.error, '内容加载失败')}
            actionLabel="重新加载"
            onActionPress={() => read('refresh')}
          />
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
});
