import { useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';

import { readSession } from '@/core/account/session';
import { asId } from '@/core/api/readers';
import { useWechatH5Share } from '@/core/commerce/wechat-share';
import { errorText } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { preloadPicker } from '@/core/platform/pick-picture';
import { getParamText } from '@/core/route-param';
import { getTournamentTeamDetail } from '@/features/tournaments/api';
import {
  type TournamentTeam,
  type TournamentTeamDetail,
  type TournamentTeamMember,
  readTeamDetail,
} from '@/features/tournaments/records';
import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { useOpening } from '@/ui/overlay/use-opening';

import { InlineState, Panel } from '../kit/panel';
import { TeamPage } from '../kit/team-page';
import { ApplyButton } from './apply-button';
import { AuditButtons } from './audit-buttons';
import { ConfirmDialog, type Confirmation, useConfirmation } from './confirm-dialog';
import { EditDialog } from './edit-dialog';
import { ApplicationCard, MemberCard } from './member-cards';
import { MemberRecordDialog } from './member-record-dialog';
import { ProfilePanel } from './profile-panel';
import { formatMemberCounter, shareCardOf } from './rules';

const NO_DETAIL = readTeamDetail(null);

export function MyTeamEditScreen() {
  const teamId = getParamText(useLocalSearchParams().teamId);
  // Nothing of one team may stay on show, or be saved, for another.
  return <MyTeam key={teamId} teamId={teamId} />;
}

function MyTeam({ teamId }: { teamId: string }) {
  const router = useRouter();
  const viewerId = useViewerId();
  const [load, loader] = useLoader<TournamentTeamDetail>();
  const reload = useCallback(async () => {
    if (teamId) await loader.load('refresh', (signal) => getTournamentTeamDetail({ team_id: teamId }, { signal }));
  }, [teamId, loader]);
  useEffect(() => void reload(), [reload]);
  useEffect(preloadPicker, []);

  const detail = load.is === 'ready' ? load.data : NO_DETAIL;
  const { members, applications, current_user_role: role } = detail;
  const isCaptain = role === 'captain';
  const isLoading = teamId !== '' && runningStep(load) !== undefined;
  const failure = lastFailure(load);
  const isSettled = !isLoading && !failure;

  const card = shareCardOf(detail);
  useWechatH5Share({ ...card, enabled: isSettled && !!card.title && !!card.imgUrl });

  const edit = useOpening<TournamentTeam | null>();
  const record = useOpening<TournamentTeamMember>();
  const confirmation = useConfirmation({
    ownRow: members.find((row) => viewerId !== '' && row.user_id === viewerId),
    onChanged: reload,
    onLeft: () => router.dismissTo('/events/my'),
  });
  const ask = (type: Confirmation['type']) => (row: TournamentTeamMember) => confirmation.open({ type, row });

  function changeTeam(fields: Partial<TournamentTeam>) {
    loader.change((held) => ({ ...held, team: held.team && { ...held.team, ...fields } }));
    // A reply that is still on its way tells of the time before.
    if (loader.busy) void reload();
  }

  const memberKeys = keysOf(members, idOf);
  const applicationKeys = keysOf(applications, idOf);

  return (
    <TeamPage title="战队信息" onBackPress={() => goBack(router, '/events/my')}>
      <ProfilePanel teamId={teamId} detail={detail} onEdit={isCaptain ? () => edit.open(detail.team) : undefined} />

      <Panel title="队员信息" counter={formatMemberCounter(detail)}>
        {isLoading && <InlineState isLoading text="队员信息加载中" />}
        {failure && <InlineState hasFailed text={errorText(failure.error, '战队详情加载失败')} />}
        {isSettled && members.length === 0 && <InlineState text="暂无队员信息" />}
        {isSettled &&
          members.map((row, index) => (
            <MemberCard
              key={memberKeys[index]}
              item={row}
              isCaptain={isCaptain}
              onKick={ask('kick')}
              onViewRecord={record.open}
            />
          ))}
      </Panel>

      <AuditButtons teamId={teamId} detail={detail} onChange={changeTeam} onReload={reload} />

      {isCaptain && (
        <Panel title="申请加入" counter={String(applications.length)}>
          {isSettled && applications.length === 0 && <InlineState text="暂无申请加入" />}
          {applications.map((row, index) => (
            <ApplicationCard
              key={applicationKeys[index]}
              item={row}
              isCaptain={isCaptain}
              onApprove={ask('approve')}
              onReject={ask('reject')}
              onViewRecord={record.open}
            />
          ))}
        </Panel>
      )}

      {role === 'member' && (
        <Dark.Button
          look="soft"
          label={confirmation.running === 'leave' ? '退出中...' : '退出战队'}
          busy={confirmation.running === 'leave'}
          onPress={() => confirmation.open({ type: 'leave' })}
        />
      )}
      <ApplyButton teamId={teamId} role={role} onReload={reload} />

      <ConfirmDialog {...confirmation} />
      {record.opening && (
        <MemberRecordDialog key={`record ${record.key}`} {...record.opening} musicId={detail.game.music_id} />
      )}
      {edit.opening && <EditDialog key={`edit ${edit.key}`} {...edit.opening} teamId={teamId} onSaved={reload} />}
    </TeamPage>
  );
}

const idOf = (row: TournamentTeamMember) => row.member_id || row.user_id;

/** Empty until it is read, and where it can't be. */
function useViewerId(): string {
  const [id, setId] = useState('');
  useEffect(() => {
    readSession().then(
      (session) => setId(asId(session?.userId)),
      () => {},
    );
  }, []);
  return id;
}
