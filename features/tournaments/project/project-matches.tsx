/*
 * Lists a project's matches by stage, below a heading with their total. The rows held so far are
 * grouped, a Stage maps its group to Match cards, and a press goes to openMatch. A failed first
 * page, an empty schedule and further pages each have their own card or button.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Load } from '@/core/loading/loader';
import { hasMore } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { Light } from '@/ui/kits';
import { LoadMore } from '@/ui/list/load-more';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { openMatch } from '../open';
import type { TournamentSchedule } from '../records';
import { type ScheduleGroup, groupTournamentSchedules } from '../schedule';
import type { ProjectData } from './project-record';
import { TournamentScheduleCard } from './schedule-card';

const { skin, Card, Heading } = Light;

type ProjectMatchesProps = {
  load: Extract<Load<ProjectData>, { is: 'ready' }>;
  onMore: (data: ProjectData) => void;
  onReload: () => void;
};

export function ProjectMatches({ load, onMore, onReload }: ProjectMatchesProps) {
  const { matches, matchesError } = load.data;
  // Depends on the rows, not on the load: while the load changes around the same rows, the groups
  // keep their identity and the memoized stages skip rendering.
  const groups = useMemo(() => groupTournamentSchedules(matches.rows), [matches.rows]);

  // A failed load has no rows either, so the empty notice also checks matchesError; otherwise both
  // cards would show.
  return (
    <View style={styles.stages}>
      <Heading text="赛程及对战" note={`共 ${matches.total ?? 0} 场`} />
      {matchesError !== '' && (
        <Card onPress={onReload}>
          <Text style={[styles.notice, styles.error]}>{matchesError}，点击重试</Text>
        </Card>
      )}
      {matchesError === '' && groups.length === 0 && (
        <Card>
          <Text style={styles.notice}>赛程暂未发布，请关注后续安排。</Text>
        </Card>
      )}
      {groups.map((group) => (
        <Stage key={group.key} group={group} onOpen={openMatch} />
      ))}
      {hasMore(matches) && (
        <LoadMore load={load} label="加载更多比赛" retryLabel="加载失败，点击重试" onMore={() => onMore(load.data)} />
      )}
    </View>
  );
}

type Open = (match: TournamentSchedule) => void;

const Stage = memo(function Stage({ group, onOpen }: { group: ScheduleGroup; onOpen: Open }) {
  // The keys follow the order of group.list and are read by index, so both have to come from the
  // same list.
  const keys = keysOf(group.list, (match) => match.s_id);
  return (
    <View style={styles.stage}>
      <Text accessibilityRole="header" style={styles.stageName}>
        {group.title}
      </Text>
      {group.list.map((match, index) => (
        <Match key={keys[index]} match={match} onOpen={onOpen} />
      ))}
    </View>
  );
});

const Match = memo(function Match({ match, onOpen }: { match: TournamentSchedule; onOpen: Open }) {
  // The closure is made here so that Stage passes on stable props; made there, it would defeat the
  // memo of Match.
  return <TournamentScheduleCard item={match} onPress={() => onOpen(match)} />;
});

const styles = StyleSheet.create({
  notice: { ...TEXT.body, paddingVertical: 18, color: skin.muted, textAlign: 'center' },
  error: { color: skin.danger },
  stages: { gap: 12 },
  stage: { gap: 10 },
  stageName: { ...TEXT.body, color: skin.text, fontWeight: '700' },
});
