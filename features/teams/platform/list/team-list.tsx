/*
 * Shows a page of teams with search, sorting and a pager. What is being typed lives in the page's
 * state, while the choice in force lives in its own store and changes through page.choose.
 * Submitting a search or choosing another order goes back to page 1, since the old page number
 * means nothing in a different result. The rows come in as a prop.
 */
import { StyleSheet, View } from 'react-native';

import type { Paged } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useStore } from '@/core/store';
import type { PlatformTeam } from '@/features/teams/records';
import { SearchBar } from '@/ui/controls/search-bar';
import { TabRow } from '@/ui/controls/tab-row';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { Team } from '../kit';
import type { TeamsPage } from '../page/teams-page';
import { ListPager } from '../pieces/pagers';
import { TEAM_SORT_OPTIONS, type TeamSort } from '../tables';
import { NoTeams } from './no-teams';
import { TeamListRow } from './team-list-row';

export function TeamList({ page, teams }: { page: TeamsPage; teams: Paged<PlatformTeam> }) {
  // Kept apart from the keyword, so typing alone does not change the choice. On submit the text is
  // trimmed for the keyword, and the field keeps what was typed.
  const { searchText } = useStore(page.state);
  const { sort } = useStore(page.choice);
  // Made from the team ids, so a row keeps its identity when its place changes.
  const keys = keysOf(teams.rows, ({ id }) => id);
  // A tap on the order already in force does nothing; without the test it would throw the reader
  // back from page 4, say, to page 1.
  const changeTeamSort = (key: TeamSort) => key !== sort && page.choose({ listPage: 1, sort: key });
  return (
    <>
      <SearchBar
        kit={Team}
        fieldLabel="搜索战队"
        placeholder="搜索战队名称或 ID"
        value={searchText}
        onChangeText={(text) => page.state.patch({ searchText: text })}
        onSubmit={() => page.choose({ listPage: 1, keyword: searchText.trim() })}
      />
      <TabRow tabs={TEAM_SORT_OPTIONS} selected={sort} look={chips} onSelect={changeTeamSort} />
      {teams.rows.length === 0 ? (
        <NoTeams title="暂无匹配的战队" hint="换个关键词试试，或创建你的第一支战队" />
      ) : (
        <View style={styles.rows}>
          {teams.rows.map((team, place) => (
            <TeamListRow key={keys[place]} team={team} place={place} onPress={page.openTeam} />
          ))}
        </View>
      )}
      <ListPager page={page} lastPage={teams.lastPage} />
    </>
  );
}

/**
 * Handed whole to the tab row as its look, so these names are a contract with that control and not
 * free to change here.
 */
const chips = StyleSheet.create({
  row: { gap: 8 },
  tab: { paddingHorizontal: 14, paddingVertical: 7, borderRadius: 16, backgroundColor: TournamentColors.surface },
  selectedTab: { backgroundColor: TournamentColors.accentSoft },
  label: { ...TEXT.small, color: TournamentColors.textMuted },
  selectedLabel: { color: TournamentColors.accent, fontWeight: '700' },
});

/**
 * Spaces the rows alone; the search bar, tabs and pager are siblings outside this view.
 */
const styles = StyleSheet.create({
  rows: { gap: 8 },
});
