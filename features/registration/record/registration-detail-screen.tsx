import { useRouter } from 'expo-router';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { isWhole } from '@/core/api/readers';
import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { resolveOptionalMedia } from '@/features/tournaments/media';
import { goBack } from '@/shell/go-back';
import { warn } from '@/shell/warn';
import { Light } from '@/ui/kits';
import { openShareSheet } from '@/ui/overlay/share-sheet';
import { ShareButton } from '@/ui/page/header-button';
import { Text } from '@/ui/text';

import { registrationRefundText } from '../fees';
import { KeptRoom } from '../kit/kept-room';
import { look } from '../kit/look';
import { RegistrationPage } from '../kit/registration-page';
import { NO_ORDER_NUMBER, squadOrderNumber } from '../notice-routes';
import { type SelectedSquadRegistration, isRefunded, squadPaymentText } from '../squad-rules';
import { loadPictures, useSquadRegistration } from './load-squad';
import { PersonalRegistrationRecord } from './personal-registration-record';
import { RecordCard, RecordRow } from './record-card';
import { type RegistrationDetailParams, useRecordParams } from './record-params';
import { StatusCard } from './status-card';

type Squad = SelectedSquadRegistration;

/** Of the record of five players who used no coupon. */
const USUAL_HEIGHT = 500;

export function RegistrationDetailScreen() {
  const params = useRecordParams();
  if (params.mode === 'personal') return <PersonalRegistrationRecord />;
  if (params.mode === 'team') return <TeamRegistrationDetailScreen key={params.tournamentId} params={params} />;
  return <SubmissionDetail params={params} />;
}

const namesOf = (squad: Squad | null) => ({
  project: squad?.category.name || '赛事项目',
  entrant: squad?.squad_name || '参赛队伍',
});

function TeamRegistrationDetailScreen({ params }: { params: RegistrationDetailParams }) {
  const router = useRouter();
  const { tournamentId, categoryId } = params;
  const { load, reload } = useSquadRegistration(params);
  const squad = load.is === 'ready' ? load.data : null;
  const mayTryAgain = squad?.canManage && squad.status === 'rejected' && !squad.qualificationCancelled;

  return (
    <DetailPage
      names={namesOf(squad)}
      wayOn={mayTryAgain ? '修改名单并重新报名' : '进入报名管理'}
      onWayOn={() => router.dismissTo({ pathname: '/events/squad-signup', params: { tournamentId, categoryId } })}
    >
      <SquadStatus load={load} />
      <KeptRoom isWaiting={load.is === 'loading'} usualHeight={USUAL_HEIGHT}>
        {load.is === 'loading' && <Light.Card style={styles.coming} />}
        {squad && <SquadCard squad={squad} params={params} />}
      </KeptRoom>
      {load.is === 'failed' && <Light.Button look="soft" label="重新加载" onPress={reload} />}
    </DetailPage>
  );
}

function SquadStatus({ load }: { load: Load<Squad> }) {
  if (load.is === 'loading') return <StatusCard sign="plain" title="正在读取报名" text="请稍候" />;
  if (load.is === 'failed') {
    return (
      <StatusCard sign="plain" title="报名详情暂不可用" text={errorText(load.error, '报名详情读取失败，请重试')} />
    );
  }
  const { qualificationCancelled, status, title, reason } = load.data;
  const sign = qualificationCancelled || status === 'rejected' ? 'bad' : status === 'approved' ? 'good' : 'plain';
  return <StatusCard sign={sign} title={title} text={reason || '当前状态已与服务器同步'} />;
}

/** Shows at once, with the pictures of the address until better ones have come. */
function SquadCard({ squad, params }: { squad: Squad; params: RegistrationDetailParams }) {
  const { payment, members } = squad;
  const { tournamentId, categoryId } = params;
  const teamId = squad.team?.id;
  const [pictures, loader] = useLoader<{ cover: string; teamLogo: string }>();
  useEffect(() => {
    void loader.load('first', (signal) => loadPictures(teamId, tournamentId, categoryId, signal));
  }, [loader, teamId, tournamentId, categoryId]);

  const loaded = pictures.is === 'ready' ? pictures.data : null;
  const names = namesOf(squad);
  const format = `${squad.category.team_size || '—'}人制`;
  return (
    <RecordCard
      project={{ name: names.project, format, cover: resolveOptionalMedia(loaded?.cover || params.cover) }}
      entrant={{ name: names.entrant, logo: resolveOptionalMedia(loaded?.teamLogo || params.teamLogo), sign: 'shield' }}
      members={members}
      avatarOf={resolveOptionalMedia}
      payment={payment}
    >
      {isRefunded(payment) && <Text style={look.muted}>{registrationRefundText(payment)}</Text>}
      <RecordRow icon="wallet-outline" label="付款状态" value={squadPaymentText(payment)} />
      {isWhole(payment?.round_no, 1) && (
        <RecordRow icon="repeat-outline" label="报名次数" value={`第 ${payment.round_no} 次报名`} />
      )}
      <RecordRow scrolls icon="receipt-outline" label="订单编号" value={squadOrderNumber(payment?.order_no)} />
    </RecordCard>
  );
}

/** For any other mode: only what the address says. */
function SubmissionDetail({ params }: { params: RegistrationDetailParams }) {
  const router = useRouter();
  const names = { project: params.projectName || '赛事项目', entrant: params.squadName || '个人报名' };
  return (
    <DetailPage names={names} wayOn="返回报名结果" onWayOn={() => goBack(router, '/events')}>
      <StatusCard sign="good" title="报名提交记录" text="请进入项目报名页查看最新状态" />
      <RecordCard
        project={{
          name: names.project,
          format: params.projectMode || '1v1',
          cover: resolveOptionalMedia(params.cover),
        }}
        entrant={{ name: names.entrant, sign: 'person' }}
        amount={Number(params.amount)}
      >
        <RecordRow scrolls icon="receipt-outline" label="订单编号" value={params.orderNo || NO_ORDER_NUMBER} />
      </RecordCard>
    </DetailPage>
  );
}

type DetailPageProps = { names: ReturnType<typeof namesOf>; wayOn: string; onWayOn: () => void; children: ReactNode };

function DetailPage({ names: { project, entrant }, wayOn, onWayOn, children }: DetailPageProps) {
  const share = () =>
    openShareSheet({ title: `${project} · 报名详情`, message: `${project}\n${entrant}` }).catch(
      warn('报名详情分享失败'),
    );
  return (
    <RegistrationPage title="报名详情" headerButton={<ShareButton label="分享报名详情" onPress={share} />}>
      {children}
      <Light.Card title="报名说明">
        <Text style={look.muted}>
          报名状态、参赛资格和支付结果以服务端记录为准。如需修改名单，请在报名截止前进入对应报名页查看可用操作。
        </Text>
      </Light.Card>
      <Light.Button label={wayOn} onPress={onWayOn} />
    </RegistrationPage>
  );
}

const styles = StyleSheet.create({
  coming: { flexGrow: 1 },
});
