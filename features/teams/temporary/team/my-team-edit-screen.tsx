import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { readSession } from '@/core/account/session';
import { asId } from '@/core/api/readers';
import { useWechatH5Share } from '@/core/commerce/wechat-share';
import { failureText, runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { preloadPicker } from '@/core/platform/pick-picture';
import { getParamText } from '@/core/route-param';
import { type TournamentTeam, type TournamentTeamMember, readTeamDetail } from '@/features/tournaments/records';
import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { useOpening } from '@/ui/overlay/use-opening';

import { InlineState } from '../kit/inline-state';
import { TeamPage } from '../kit/team-page';
import { ApplyButton } from './apply-button';
import { AuditButtons } from './audit-buttons';
import { ConfirmDialog, type Confirmation } from './confirm-dialog';
import { EditDialog } from './edit-dialog';
import { ApplicationCard, MemberCard } from './member-cards';
import { MemberRecordDialog } from './member-record-dialog';
import { ProfilePanel } from './profile-panel';
import { formatMemberCounter, shareCardOf } from './rules';
import { useTeam } from './use-team';

const NO_DETAIL = readTeamDetail(null);

export function MyTeamEditScreen() {
  const teamId = getParamText(useLocalSearchParams().teamId);
  // Nothing of one team may stay on show, or be saved, for another.
  return <MyTeam key={teamId} teamId={teamId} />;
}

function MyTeam({ teamId }: { teamId: string }) {
  const router = useRouter();
  const viewerId = useViewerId();
  const team = useTeam(teamId);
  useEffect(preloadPicker, []);

  const { load } = team;
  const detail = load.is === 'ready' ? load.data : NO_DETAIL;
  const { members, applications, current_user_role: role } = detail;
  const isCaptain = role === 'captain';
  const isLoading = load.is === 'loading';
  const error = failureText(load, '战队详情加载失败');
  const isSettled = !isLoading && !error;

  const card = shareCardOf(detail);
  useWechatH5Share({ ...card, enabled: isSettled && !!card.title && !!card.imgUrl });

  const edit = useOpening<TournamentTeam | null>();
  const record = useOpening<TournamentTeamMember>();
  const [asked, setAsked] = useState<Confirmation | null>(null);
  const ask = (type: Confirmation['type']) => (row?: TournamentTeamMember) => setAsked({ type, row });

  const memberKeys = keysOf(members, idOf);
  const applicationKeys = keysOf(applications, idOf);

  return (
    <TeamPage title="战队信息" onBackPress={() => goBack(router, '/events/my')}>
      {load.is !== 'failed' && (
        <ProfilePanel
          isLoading={isLoading}
          teamId={teamId}
          detail={detail}
          onEdit={isCaptain ? () => edit.open(detail.team) : undefined}
        />
      )}

      <Dark.Card title="队员信息" note={load.is === 'ready' ? formatMemberCounter(detail) : undefined}>
        {isLoading && <InlineState isLoading text="队员信息加载中" />}
        {!!error && (
          <>
            <InlineState hasFailed text={error} />
            <Dark.Button look="soft" label="重试" busy={runningStep(load) !== undefined} onPress={team.readAgain} />
          </>
        )}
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
      </Dark.Card>

      <AuditButtons team={team} detail={detail} />

      {isCaptain && (
        <Dark.Card title="申请加入" note={String(applications.length)}>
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
        </Dark.Card>
      )}

      {role === 'member' && (
        <Dark.Button
          look="soft"
          label="退出战队"
          busy={team.running === 'leave' && '退出中...'}
          onPress={() => ask('leave')(members.find((row) => viewerId !== '' && row.user_id === viewerId))}
        />
      )}
      <ApplyButton team={team} role={role} />

      <ConfirmDialog team={team} asked={asked} onClose={() => setAsked(null)} />
      {record.opening && (
        <MemberRecordDialog key={`record ${record.key}`} {...record.opening} musicId={detail.game.music_id} />
      )}
      {edit.opening && <EditDialog key={`edit ${edit.key}`} {...edit.opening} team={team} />}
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
