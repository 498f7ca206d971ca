import { Image } from 'expo-image';
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useDeferredValue, useEffect } from 'react';
import { ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';

import { Refusal, errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { goBack } from '@/shell/go-back';
import { warn } from '@/shell/warn';
import { Light } from '@/ui/kits';
import { openShareSheet, withPageAddress } from '@/ui/overlay/share-sheet';
import { ShareButton } from '@/ui/page/header-button';
import { LightPage } from '@/ui/page/light-page';
import { openRoute } from '@/ui/page/open-route';
import { AppPageHeader } from '@/ui/page/page-header';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { PageState } from '@/ui/page/page-state';
import { AppRichText } from '@/ui/rich-text/rich-text';
import { TournamentColors } from '@/ui/tokens';

import { useLinkedTab } from '../linked-tab';
import { resolveMediaSource } from '../media';
import type { TournamentProjectDetail } from '../records';
import { useSignupStart } from '../use-signup-start';
import { TournamentProjectParticipants } from './participants';
import { isPersonalProject } from './project-facts';
import { ProjectIdentityCard } from './project-identity-card';
import { ProjectInformation } from './project-information';
import { ProjectMatches } from './project-matches';
import { type ProjectData, joinMatches, loadProjectData, loadProjectMatches } from './project-record';
import { type ProjectTab, ProjectTabs, readProjectTab } from './project-tabs';
import { SignupBar } from './signup-bar';

const MAX_WIDTH = 430;
const INSET = 16;

export function TournamentProjectDetailScreen() {
  const params = useLocalSearchParams();
  const compId = getParamText(params.tournamentId) || getParamText(params.comp_id);
  const categoryId = getParamText(params.categoryId) || getParamText(params.category_id);
  const tab = readProjectTab(getParamText(params.tab));
  // Nothing of one project may stay on show for another.
  return <ProjectPage key={`${compId}:${categoryId}`} compId={compId} categoryId={categoryId} linkedTab={tab} />;
}

type ProjectPageProps = { compId: string; categoryId: string; linkedTab: ProjectTab };

function ProjectPage({ compId, categoryId, linkedTab }: ProjectPageProps) {
  const router = useRouter();
  const width = getPageContentWidth(useWindowDimensions().width, { maxWidth: MAX_WIDTH, horizontalInset: INSET });
  const [load, loader] = useLoader<ProjectData>();
  const [tab, setTab] = useLinkedTab(linkedTab);
  // The pressed tab is marked at once; fifty matches take a moment longer.
  const content = useDeferredValue(tab);

  const ask = useCallback(
    async (signal: AbortSignal) => {
      if (!compId || !categoryId) throw new Refusal('缺少项目参数');
      return loadProjectData({ comp_id: compId, category_id: categoryId }, signal);
    },
    [compId, categoryId],
  );
  useEffect(() => void loader.load('first', ask), [ask, loader]);
  const reload = () => loader.load('refresh', ask, { drop: 'if it fails' });

  const loadMoreSchedules = (data: ProjectData) => {
    const ids = { comp_id: compId, category_id: categoryId };
    const next = async (signal: AbortSignal) => ({
      ...data,
      matches: await loadProjectMatches(ids, data.matches.page + 1, signal),
    });
    void loader.more(next, joinMatches);
  };

  const data = load.is === 'ready' ? load.data : undefined;
  const record = data?.record.hasProject ? data.record : undefined;

  useSignupStart(record ? [record.project] : [], () => {
    if (!loader.busy) void loader.load('quiet', ask);
  });

  const isWaiting = load.is === 'loading' || (load.is === 'ready' && load.running === 'refresh');

  return (
    <LightPage>
      <AppPageHeader
        title="比赛项目详情"
        titleColor={TournamentColors.text}
        backgroundColor="transparent"
        backButtonStyle={styles.round}
        backButtonIconSize={30}
        contentMaxWidth={MAX_WIDTH + 2 * INSET}
        includeTopInset={false}
        rightContent={<ShareButton label="分享项目详情" onPress={() => shareProject(data?.record)} />}
        onBackPress={() => goBack(router, '/events')}
      />
      {isWaiting && (
        <View style={styles.state}>
          <PageState is="loading" text="项目详情加载中" />
        </View>
      )}
      {load.is === 'failed' && (
        <View style={styles.state}>
          <PageState
            is="failed"
            text={errorText(load.error, '项目详情加载失败')}
            actionLabel="重新加载"
            onActionPress={reload}
          />
        </View>
      )}
      {load.is === 'ready' && record && !isWaiting && (
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.scroll}>
          <View style={[styles.content, { width }]}>
            <Image
              accessibilityLabel=""
              source={heroOf(record)}
              contentFit="cover"
              transition={120}
              style={styles.hero}
            />
            <ProjectIdentityCard record={record} />
            <ProjectTabs active={tab} personal={isPersonalProject(record.project)} onChange={setTab} />
            {content === 'info' && <ProjectInformation record={record} />}
            {content === 'rules' && (
              <Article title="规则与要求" html={record.content.rules_html} emptyText="暂无规则与要求" />
            )}
            {content === 'awards' && (
              <Article title="赛事奖励" html={record.content.reward_html} emptyText="暂无赛事奖励说明" />
            )}
            {content === 'teams' && (
              <TournamentProjectParticipants
                compId={compId}
                categoryId={categoryId}
                personal={isPersonalProject(record.project)}
              />
            )}
            {content === 'schedule' && <ProjectMatches load={load} onMore={loadMoreSchedules} onReload={reload} />}
          </View>
        </ScrollView>
      )}
      {record && (
        <SignupBar
          record={record}
          width={width}
          onSignup={(pathname) => openRoute({ pathname, params: { tournamentId: compId, categoryId } })}
        />
      )}
    </LightPage>
  );
}

function shareProject(record?: TournamentProjectDetail): Promise<void> {
  const title = `${record?.competition.name || '赛事'} · ${record?.project.category_name || '比赛项目'}`;
  return openShareSheet({ title, message: withPageAddress(title) }).catch(warn('项目详情分享失败'));
}

const heroOf = ({ content, project, competition, game }: TournamentProjectDetail) =>
  resolveMediaSource(content.cover || project.cover || competition.pic || game.music_image);

type ArticleProps = { title: string; html: string; emptyText: string };

function Article({ title, html, emptyText }: ArticleProps) {
  return (
    <Light.Card title={title}>
      <AppRichText html={html} emptyText={emptyText} />
    </Light.Card>
  );
}

const styles = StyleSheet.create({
  state: { flex: 1 },
  scroll: { alignItems: 'center', paddingTop: 4, paddingBottom: 24 },
  content: { gap: 12 },
  hero: { width: '100%', aspectRatio: 3.3, borderRadius: 16, backgroundColor: TournamentColors.accentSoft },
  round: { borderColor: TournamentColors.line, backgroundColor: TournamentColors.surface },
});
