import { useCallback, useDeferredValue, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Paged } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useStore } from '@/core/store';
import {
  type PlatformTeam,
  type PlatformTeamApplication,
  type PlatformTeamDetail,
  type PlatformTeamMember,
  isApproved,
} from '@/features/teams/records';
import { TabRow } from '@/ui/controls/tab-row';
import { AppList, type AppListRef } from '@/ui/list/list';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { createChannel } from '../channel/channel';
import { TeamChannel } from '../channel/team-channel';
import { Team } from '../kit';
import { usePageInsets } from '../page/page-insets';
import type { TeamsPage } from '../page/teams-page';
import { ApplicationsPager } from '../pieces/pagers';
import { Applications } from './applications';
import { MemberRow } from './member-row';
import { RoleActions } from './role-actions';
import { TeamSummary } from './team-summary';

type TeamDetailViewProps = {
  page: TeamsPage;
  detail: PlatformTeamDetail;
  team: PlatformTeam;
  applications: Paged<PlatformTeamApplication>;
};

const NOBODY: PlatformTeamMember[] = [];
/** The rows beyond the screen are drawn in one go: at a browser's own distance, over a dozen of these low ones. */
const DRAW_DISTANCE = 150;

/** A team may have a hundred members: they are the list, and all else is its header or footer. */
export function TeamDetailView({ page, detail, team, applications }: TeamDetailViewProps) {
  const list = useRef<AppListRef<PlatformTeamMember>>(null);
  const { place } = page;
  const { detailTab } = useStore(place);
  const [channel] = useState(() => createChannel(team.id, place));
  const isSending = useStore(channel.deeds).running !== null;
  const isBusy = useStore(page.deeds).running !== null || isSending;
  const isCaptain = detail.my_role === 'captain';
  const showsChannel = detailTab === 'channel' && isApproved(team);
  // The rows follow a moment after the top: drawn together, they would hold the page for several frames. Later changes
  // come at once: a list whose drawing is interrupted asks for rows that it hasn't been given yet.
  const isTopDrawn = useDeferredValue(true, false);
  const members = isTopDrawn ? detail.members : NOBODY;
  const keys = useMemo(() => keysOf(members, ({ user_id }) => user_id), [members]);

  const drawMember = useCallback(
    ({ item, index }: { item: PlatformTeamMember; index: number }) => (
      <MemberRow page={page} member={item} place={index} isViewedByCaptain={isCaptain} />
    ),
    [page, isCaptain],
  );

  // The channel's field lies at the foot of the page: below the fold at first, and then behind the keyboard.
  const showChannel = () => showsChannel && list.current?.scrollToEnd({ animated: true });

  const tabs = [
    { key: 'members', label: '成员列表' },
    { key: 'channel', label: '战队频道', disabled: !isApproved(team) },
  ];

  return (
    <AppList
      ref={list}
      data={showsChannel ? NOBODY : members}
      keyExtractor={(_, place) => keys[place]!}
      renderItem={drawMember}
      drawDistance={DRAW_DISTANCE}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={usePageInsets()}
      header={
        <View style={[styles.stack, styles.head]}>
          <TeamSummary team={team} />
          <TabRow tabs={tabs} selected={detailTab} look={tabLook} onSelect={(key) => place.patch({ detailTab: key })} />
          {!showsChannel && isCaptain && isApproved(team) && (
            <Applications page={page} applications={applications} isBusy={isBusy} />
          )}
          {!showsChannel && <Team.Heading text="战队成员" />}
        </View>
      }
      footer={
        <View style={[styles.stack, styles.foot]}>
          {showsChannel ? (
            <TeamChannel channel={channel} place={place} canAccess={detail.my_role !== 'none'} onLayout={showChannel} />
          ) : (
            members !== NOBODY && <RoleActions page={page} detail={detail} team={team} isBusy={isBusy} />
          )}
          <ApplicationsPager page={page} lastPage={applications.lastPage} />
        </View>
      }
      onLayout={showChannel}
    />
  );
}

const tabLook = StyleSheet.create({
  row: { minHeight: 58, alignItems: 'center' },
  tab: { flex: 1, minHeight: 50, alignItems: 'center', justifyContent: 'center', gap: 6 },
  disabledTab: { opacity: 0.48 },
  label: { ...TEXT.title, color: TournamentColors.textMuted, fontWeight: '700' },
  selectedLabel: { color: TournamentColors.text, fontWeight: '900' },
  mark: { width: 38, height: 4, borderRadius: 2 },
  selectedMark: { backgroundColor: TournamentColors.accent },
});

const styles = StyleSheet.create({
  stack: { gap: 10 },
  head: { paddingBottom: 10 },
  foot: { paddingTop: 8 },
});
