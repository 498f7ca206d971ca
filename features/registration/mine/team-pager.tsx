import { useMemo } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { clampNumber } from '@/core/clamp';
import { keysOf } from '@/core/loading/rows';
import type { MyTournamentTeamItem } from '@/features/tournaments/records';
import { Dark } from '@/ui/kits';
import { RowPicture } from '@/ui/list/row-picture';
import { Pager } from '@/ui/media/pager';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { CrestBadge } from './crest-badge';
import { IN_A_ROW, buildTeamPages, getTeamDisplayName } from './rules';
import { TeamProjectTicker } from './team-project-ticker';

const { skin } = Dark;
const GAP = 10;
const CREST_COLORS = ['#130B33', '#6542DC', '#050817'] as const;

const idOf = (item?: MyTournamentTeamItem) => item?.team.team_id;

export function TeamPager({ teams }: { teams: MyTournamentTeamItem[] }) {
  const width = Math.max(useWindowDimensions().width - 62, 0);
  const teamCardWidth = (width - (IN_A_ROW - 1) * GAP) / IN_A_ROW;
  const pages = useMemo(() => buildTeamPages(teams), [teams]);

  const renderPage = (page: MyTournamentTeamItem[]) => (
    <View style={[styles.page, { width }]}>
      {keysOf(page, idOf).map((key, place) => (
        <TeamItem key={key} item={page[place]!} teamCardWidth={teamCardWidth} />
      ))}
    </View>
  );
  return (
    <View style={{ width }}>
      <Pager items={pages} idOf={([first]) => idOf(first)} renderSlide={renderPage} width={width} look={styles} />
    </View>
  );
}

function TeamItem({ item, teamCardWidth }: { item: MyTournamentTeamItem; teamCardWidth: number }) {
  const { team_id: teamId, team_name, team_logo } = item.team;
  const [name, logo, project] = [team_name.trim(), team_logo.trim(), item.subtitle.trim()];
  const teamLogoSize = clampNumber(Math.round(teamCardWidth * 0.72), 48, 60);
  const logoShape = { width: teamLogoSize, height: teamLogoSize, borderRadius: Math.round(teamLogoSize * 0.27) };
  return (
    <Dark.Card
      accessibilityLabel={`编辑${name}赛事临时战队`}
      description={[item.member_role_text, project].filter(Boolean).join('，')}
      style={[styles.card, { width: teamCardWidth }]}
      onPress={() => teamId && openRoute({ pathname: '/events/my/team-edit', params: { teamId } })}
    >
      {logo ? (
        <RowPicture source={logo} style={logoShape} />
      ) : (
        <CrestBadge item={{ colors: CREST_COLORS, mark: name }} size={teamLogoSize} textSize={14} />
      )}
      {!!item.member_role_text && (
        <Text numberOfLines={1} style={styles.role}>
          {item.member_role_text}
        </Text>
      )}
      <Text numberOfLines={1} style={styles.name}>
        {getTeamDisplayName(name)}
      </Text>
      {!!project && <TeamProjectTicker value={project} />}
    </Dark.Card>
  );
}

const styles = StyleSheet.create({
  page: { flexDirection: 'row', gap: GAP },
  dots: { display: 'none' },
  card: {
    minHeight: 112,
    alignItems: 'center',
    gap: 0,
    padding: 4,
    paddingTop: 14,
    borderRadius: 12,
    overflow: 'hidden',
  },
  role: {
    ...TEXT.tiny,
    position: 'absolute',
    top: 0,
    right: 0,
    maxWidth: 46,
    paddingHorizontal: 6,
    borderBottomLeftRadius: 8,
    backgroundColor: '#7A34FF',
    color: '#FFFFFF',
    fontWeight: '700',
  },
  name: { ...TEXT.note, marginTop: 5, color: skin.text, fontWeight: '700' },
});
