import { useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';
import { type ScrollViewInstance, StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useWechatH5Share } from '@/core/commerce/wechat-share';
import { errorText } from '@/core/errors';
import { runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { goBack } from '@/shell/go-back';
import { BackToTopButton } from '@/ui/list/back-to-top-button';
import { HeaderButton } from '@/ui/page/header-button';
import { LightPage } from '@/ui/page/light-page';
import { openRoute } from '@/ui/page/open-route';
import { PAGE_WIDE_BREAKPOINT } from '@/ui/page/page-metrics';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';

import { readDictLabel } from '../dictionary';
import { useLinkedTab } from '../linked-tab';
import { openMatch } from '../open';
import { TopBar } from '../pieces/top-bar';
import type { TournamentProject } from '../records';
import { useSignupStart } from '../use-signup-start';
import { AboutPanel } from './about-panel';
import { DetailTabs, readDetailTab } from './detail-tabs';
import { Hero } from './hero';
import { IntroPanel } from './intro-panel';
import { StateBox } from './panel';
import { ProjectsPanel } from './projects-panel';
import { SchedulePanel } from './schedule-panel';
import { type Tournament, loadMoreMatches, loadTournament } from './tournament';

export function EventDetailScreen() {
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const isWide = useWindowDimensions().width >= PAGE_WIDE_BREAKPOINT;
  const params = useLocalSearchParams();
  const comp_id = getParamText(params.tournamentId) || getParamText(params.comp_id);
  const [tab, setTab] = useLinkedTab(readDetailTab(getParamText(params.tab)));
  const [load, loader] = useLoader<Tournament>();
  const page = useRef<ScrollViewInstance>(null);

  const start = useCallback(
    (step: 'first' | 'refresh') => {
      const ask = (signal: AbortSignal) => loadTournament(comp_id, signal);
      void loader.load(step, ask, { drop: step === 'first' ? 'now' : 'if it fails' });
    },
    [comp_id, loader],
  );
  useEffect(() => start('first'), [start]);

  const refresh = () => {
    if (!loader.busy) start('refresh');
  };
  useSignupStart(load.is === 'ready' ? [load.data.info, ...load.data.categories] : [], () => {
    const join = (next: Tournament, { matches }: Tournament) => ({ ...next, matches });
    if (!loader.busy) void loader.load('quiet', (signal) => loadTournament(comp_id, signal), { join });
  });
  const handleLoadMoreSchedules = (held: Tournament) =>
    loader.more(
      (signal) => loadMoreMatches(comp_id, held, signal),
      (next) => next,
      { drop: 'if it fails' },
    );

  const openPhotos = () => {
    if (comp_id) openRoute({ pathname: '/events/photos', params: { comp_id } });
  };
  const openProject = useCallback(
    ({ category_id }: TournamentProject) => {
      if (!comp_id || !category_id) return;
      openRoute({
        pathname: '/events/projects/detail',
        params: { comp_id, category_id },
      });
    },
    [comp_id],
  );

  const info = load.is === 'ready' ? load.data.info : null;
  useWechatH5Share({
    enabled: !!(info?.name && info.pic),
    title: `Talvo电竞-${info?.name ?? ''}`,
    desc: '实时赛事数据、对战阵容、赛果直播、赛程排名一站式查看',
    imgUrl: info?.pic ?? '',
  });

  return (
    <LightPage>
      <ResponsiveScreen
        scrollRef={page}
        refreshing={runningStep(load) === 'refresh'}
        onRefresh={refresh}
        contentStyle={{ paddingBottom: bottom + 112, ...(!isWide && styles.narrow) }}
      >
        <View style={styles.blocks}>
          <TopBar title="赛事详情" onBackPress={() => goBack(router, '/events')}>
            <HeaderButton icon="images-outline" iconSize={20} label="进入赛事照片墙" onPress={openPhotos} />
          </TopBar>
          {load.is === 'loading' && <StateBox message="赛事详情加载中" />}
          {load.is === 'failed' && (
            <StateBox
              message={errorText(load.error, load.step === 'more' ? '赛程加载失败' : '赛事详情加载失败')}
              actionLabel="重试"
              onActionPress={() => start('first')}
            />
          )}
          {load.is === 'ready' && (
            <>
              <Hero
                info={load.data.info}
                signupStatus={readDictLabel(load.data.dicts.signupStatus, load.data.info.signup_status)}
              />
              <DetailTabs tab={tab} onChange={setTab} />
              {tab === 'intro' && <IntroPanel info={load.data.info} />}
              {tab === 'projects' && (
                <ProjectsPanel
                  projects={load.data.categories}
                  categoryTypeDicts={load.data.dicts.categoryType}
                  onPress={openProject}
                />
              )}
              {tab === 'schedule' && (
                <SchedulePanel
                  load={load}
                  scheduleStatusDicts={load.data.dicts.scheduleStatus}
                  onPress={openMatch}
                  onMore={() => handleLoadMoreSchedules(load.data)}
                />
              )}
              {tab === 'about' && <AboutPanel info={load.data.info} />}
            </>
          )}
        </View>
      </ResponsiveScreen>
      <BackToTopButton onPress={() => page.current?.scrollTo({ y: 0, animated: true })} />
    </LightPage>
  );
}

const styles = StyleSheet.create({
  narrow: { paddingHorizontal: 12 },
  blocks: { gap: 14 },
});
