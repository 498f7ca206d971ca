import Ionicons from '@expo/vector-icons/Ionicons';
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Refusal, errorText } from '@/core/errors';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { goBack } from '@/shell/go-back';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { getTournamentBootstrap } from '../api';
import { TopBar } from '../pieces/top-bar';
import {
  type TournamentBootstrap,
  type TournamentInfo,
  type TournamentProject,
  normalizeTournamentBootstrap,
} from '../records';
import { ProjectCard } from './project-card';
import { ShadedPicture } from './shaded-picture';

export function TournamentProjectsScreen() {
  const router = useRouter();
  const params = useLocalSearchParams();
  const comp_id = getParamText(params.tournamentId) || getParamText(params.comp_id);
  const { bottom } = useSafeAreaInsets();
  const [load, loader] = useLoader<TournamentBootstrap>();

  const start = useCallback(() => {
    const ask = async (signal: AbortSignal) => {
      if (!comp_id) throw new Refusal('缺少赛事信息');
      return normalizeTournamentBootstrap(await getTournamentBootstrap({ comp_id }, { signal }));
    };
    void loader.load('first', ask, { drop: 'now' });
  }, [comp_id, loader]);
  useEffect(start, [start]);

  const open = ({ category_id }: TournamentProject) => {
    if (!category_id) return;
    openRoute({
      pathname: '/events/projects/detail',
      params: { comp_id, category_id },
    });
  };

  return (
    <ResponsiveScreen contentStyle={[styles.content, { paddingBottom: bottom + 40 }]}>
      <View style={styles.column}>
        <TopBar title="比赛项目" onBackPress={() => goBack(router, '/events')} />
        {load.is === 'loading' && <PageState is="loading" text="比赛项目加载中" />}
        {load.is === 'failed' && (
          <PageState
            is="failed"
            text={errorText(load.error, '比赛项目加载失败')}
            actionLabel="重新加载"
            onActionPress={start}
          />
        )}
        {load.is === 'ready' && (
          <>
            <Cover info={load.data.info} />
            <Heading count={load.data.categories.length} />
            <Projects projects={load.data.categories} onPress={open} />
          </>
        )}
      </View>
    </ResponsiveScreen>
  );
}

const Cover = ({ info }: { info: TournamentInfo }) => (
  <View style={styles.cover}>
    <ShadedPicture path={info.pic} />
    <Text style={styles.caption}>赛事项目</Text>
    <Text numberOfLines={2} style={styles.name}>
      {info.name || '比赛项目'}
    </Text>
    <Text numberOfLines={2} style={styles.brief}>
      {info.brief || '选择一个比赛项目，查看规则并开始报名。'}
    </Text>
  </View>
);

const Heading = ({ count }: { count: number }) => (
  <View style={styles.heading}>
    <View style={styles.headingWords}>
      <Text accessibilityRole="header" style={styles.title}>
        选择比赛项目
      </Text>
      <Text style={styles.hint}>{count > 0 ? `${count} 个项目可查看` : '当前赛事暂未配置比赛项目'}</Text>
    </View>
    <Ionicons name="grid-outline" size={20} color={TournamentColors.accent} />
  </View>
);

type ProjectsProps = { projects: TournamentProject[]; onPress: (project: TournamentProject) => void };

function Projects({ projects, onPress }: ProjectsProps) {
  if (projects.length === 0) {
    const hint = '请返回赛事详情查看其他信息。';
    return <PageState is="empty" icon="trophy-outline" text="暂无比赛项目" hint={hint} />;
  }
  const keys = keysOf(projects, (project) => project.category_id);
  return projects.map((project, index) => (
    <ProjectCard key={keys[index]} project={project} onPress={() => onPress(project)} />
  ));
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 12 },
  column: { width: '100%', maxWidth: 800, alignSelf: 'center', gap: 12 },
  cover: {
    height: 190,
    justifyContent: 'flex-end',
    gap: 4,
    padding: 16,
    overflow: 'hidden',
    borderRadius: 18,
    backgroundColor: '#2A2F55',
  },
  caption: { ...TEXT.note, color: 'rgba(255, 255, 255, 0.86)' },
  name: { color: '#FFFFFF', fontSize: 20, lineHeight: 27, fontWeight: '800' },
  brief: { ...TEXT.small, color: 'rgba(255, 255, 255, 0.86)' },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 8 },
  headingWords: { flex: 1, gap: 2 },
  title: { ...TEXT.title, color: TournamentColors.text, fontWeight: '800' },
  hint: { ...TEXT.note, color: TournamentColors.textMuted },
});
