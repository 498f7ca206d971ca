import Ionicons from '@expo/vector-icons/Ionicons';
import { memo, useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { ApiError } from '@/core/api/api-error';
import { errorText } from '@/core/errors';
import { mergeRows } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { Light } from '@/ui/kits';
import { LoadMore } from '@/ui/list/load-more';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { getTournamentProjectParticipants } from '../api';
import { resolveOptionalMedia } from '../media';
import { MatchAvatar } from '../pieces/match-avatar';
import type { ProjectParticipant, ProjectParticipantPage } from '../records';

const { skin, Card } = Light;

const PAGE_SIZE = 10;

const merge = (held: ProjectParticipant[], next: ProjectParticipantPage): ProjectParticipantPage => ({
  ...next,
  list: mergeRows(held, next.list, (entry) => entry.participant_id),
});

const SIDES = { left: 10, right: 10 };
const FAILED = '参赛名单加载失败';

type TournamentProjectParticipantsProps = { compId: string; categoryId: string; personal: boolean };

const openTeam = (teamId: number) => openRoute({ pathname: '/teams', params: { teamId: String(teamId) } });

export function TournamentProjectParticipants(props: TournamentProjectParticipantsProps) {
  const { compId, categoryId, personal } = props;
  const [load, loader] = useLoader<ProjectParticipantPage>();
  const title = personal ? '参赛选手' : '参赛队伍';

  const ask = useCallback(
    (page: number) => async (signal: AbortSignal) => {
      const query = { comp_id: compId, category_id: categoryId, page, limit: PAGE_SIZE };
      const reply = await getTournamentProjectParticipants(query, { signal });
      if (reply.participant_type !== (personal ? 'personal' : 'team') || reply.current_page !== page) {
        throw new ApiError('参赛名单资料暂不可用，请稍后重试');
      }
      return merge([], reply);
    },
    [compId, categoryId, personal],
  );

  useEffect(() => void loader.load('first', ask(1), { drop: 'now' }), [ask, loader]);

  if (load.is === 'loading') {
    return (
      <Card title={title}>
        <PageState is="loading" text="名单加载中" />
      </Card>
    );
  }
  if (load.is === 'failed') {
    return (
      <Card title={title}>
        <PageState
          is="failed"
          text={errorText(load.error, FAILED)}
          actionLabel="重新加载名单"
          onActionPress={() => loader.load('refresh', ask(1))}
        />
      </Card>
    );
  }

  const { total, list, current_page, last_page } = load.data;
  return (
    <Card title={title} note={`共 ${total} ${personal ? '位' : '支'}`}>
      {list.length === 0 && <PageState is="empty" text={`暂无有效${title}`} />}
      <View>
        {list.map((entry) => (
          <Participant key={entry.participant_id} entry={entry} personal={personal} onTeamPress={openTeam} />
        ))}
      </View>
      {list.length > 0 && current_page < last_page && (
        <LoadMore
          load={load}
          label={`加载更多${title}`}
          retryLabel="重试加载更多"
          failed={FAILED}
          onMore={() => loader.more(ask(current_page + 1), (next, held) => merge(held.list, next))}
        />
      )}
    </Card>
  );
}

type ParticipantProps = {
  entry: ProjectParticipant;
  personal: boolean;
  onTeamPress: (teamId: number) => void;
};

const Participant = memo(function Participant({ entry, personal, onTeamPress }: ParticipantProps) {
  const { name, avatar, member_count, platform_team: team } = entry;
  return (
    <View style={styles.row}>
      <ParticipantAvatar avatar={avatar} personal={personal} />
      <View style={styles.about}>
        <Text numberOfLines={1} style={styles.name}>
          {name || (personal ? '未提供昵称' : '未提供队名')}
        </Text>
        {team && (
          <Press
            accessibilityRole="link"
            accessibilityLabel={`查看所属战队${team.name}`}
            hitSlop={SIDES}
            style={styles.team}
            onPress={() => onTeamPress(team.team_id)}
          >
            <Text numberOfLines={1} style={styles.teamName}>
              所属战队 · {team.name}
            </Text>
            <Ionicons name="chevron-forward" size={13} color={skin.onSoft} />
          </Press>
        )}
      </View>
      {!personal && <Text style={styles.count}>{member_count}人</Text>}
    </View>
  );
});

export function ParticipantAvatar({ avatar, personal }: { avatar: string; personal: boolean }) {
  return <MatchAvatar uri={resolveOptionalMedia(avatar)} personal={personal} size={40} />;
}

const styles = StyleSheet.create({
  row: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: skin.line,
  },
  about: { flex: 1, minWidth: 0, alignItems: 'flex-start', gap: 3 },
  name: { ...TEXT.body, color: skin.text, fontWeight: '700' },
  // As high as a finger, without moving the words.
  team: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    marginVertical: -10,
    paddingVertical: 10,
  },
  teamName: { ...TEXT.note, flexShrink: 1, color: skin.onSoft },
  count: { ...TEXT.small, color: skin.muted },
});
