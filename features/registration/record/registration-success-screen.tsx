import { Redirect, useLocalSearchParams, useRouter } from 'expo-router';
import type { ReactNode } from 'react';

// oxlint-disable-next-line no-restricted-imports -- A reading, which changes nothing.
import { wasRefused } from '@/core/api/api-error';
import { asNumber } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { resolveMediaSource, resolveOptionalMedia } from '@/features/tournaments/media';
import { warn } from '@/shell/warn';
import { Light } from '@/ui/kits';
import { openShareSheet } from '@/ui/overlay/share-sheet';
import { ShareButton } from '@/ui/page/header-button';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';

import { look } from '../kit/look';
import { OutlinedButton } from '../kit/outlined-button';
import { RegistrationPage } from '../kit/registration-page';
import { NO_ORDER_NUMBER, squadSuccessOrderNumber } from '../notice-routes';
import type { SquadMember, SquadRegistrationPayment } from '../squad-records';
import { useSquadRegistration } from './load-squad';
import { PersonalRegistrationRecord } from './personal-registration-record';
import { RecordCard, RecordRow } from './record-card';
import { type RegistrationSuccessParams, parseMembers, useRecordParams } from './record-params';
import { recordTime } from './record-time';
import { SuccessBanner } from './success-banner';

const DETAIL = '/events/registration-detail';

const WORDS = {
  squad: {
    title: '报名提交成功',
    text: '报名申请已提交，最新审核结果请查看报名详情',
    entrant: '参赛队伍',
    format: '5v5',
  },
  alone: { title: '报名成功', text: '恭喜你，已成功完成报名！', entrant: '个人报名', format: '1v1' },
};

export function RegistrationSuccessScreen() {
  const params = useRecordParams();
  if (params.mode === 'personal') return <PersonalRegistrationRecord success />;
  return params.mode === 'team' ? (
    <TeamRegistrationSuccessScreen params={params} />
  ) : (
    <SubmissionSuccess params={params} />
  );
}

/** The fee is told only as the service has it. A lost line says nothing of the registration. */
function TeamRegistrationSuccessScreen({ params }: { params: RegistrationSuccessParams }) {
  const router = useRouter();
  const { mode, squadId, tournamentId, categoryId, cover, teamLogo } = params;
  const { load } = useSquadRegistration(params);
  const detail = { pathname: DETAIL, params: { mode, squadId, tournamentId, categoryId, cover, teamLogo } } as const;
  // No such registration: that page says what is missing. Who comes from a payment, which names its time, has one.
  if (!params.submittedAt && load.is === 'failed' && (load.error instanceof Refusal || wasRefused(load.error))) {
    return <Redirect href={detail} />;
  }
  const squad = load.is === 'ready' ? load.data : null;
  return (
    <SuccessPage
      params={params}
      members={squad?.members ?? parseMembers(params.members)}
      payment={squad?.payment}
      orderNumber={squadSuccessOrderNumber(params.orderNo, params.submittedAt, squad?.payment)}
    >
      <Light.Button label="查看报名详情" onPress={() => openRoute(detail)} />
      <OutlinedButton
        label="进入报名管理"
        onPress={() => router.dismissTo({ pathname: '/events/squad-signup', params: { tournamentId, categoryId } })}
      />
    </SuccessPage>
  );
}

/** For any other mode: only what the address says. */
function SubmissionSuccess({ params }: { params: RegistrationSuccessParams }) {
  const router = useRouter();
  const asTheyCame = useLocalSearchParams();
  const { tournamentId, categoryId } = params;
  return (
    <SuccessPage params={params} orderNumber={params.orderNo || NO_ORDER_NUMBER}>
      <Light.Button label="查看报名详情" onPress={() => openRoute({ pathname: DETAIL, params: asTheyCame })} />
      <OutlinedButton
        label="返回比赛项目"
        onPress={() => router.replace({ pathname: '/events/projects/detail', params: { tournamentId, categoryId } })}
      />
    </SuccessPage>
  );
}

type SuccessPageProps = {
  params: RegistrationSuccessParams;
  /** Of a squad only. */
  members?: SquadMember[];
  payment?: SquadRegistrationPayment | null;
  orderNumber: string;
  /** The ways on. */
  children: ReactNode;
};

function SuccessPage({ params, members, payment, orderNumber, children }: SuccessPageProps) {
  const words = members ? WORDS.squad : WORDS.alone;
  const project = params.projectName || '赛事项目';
  const entrant = params.squadName || words.entrant;
  const title = `${project} · 报名提交成功`;
  const share = () => openShareSheet({ title, message: `${title}\n${entrant}` }).catch(warn('报名成功分享失败'));

  return (
    <RegistrationPage title={words.title} headerButton={<ShareButton label="分享报名结果" onPress={share} />}>
      <SuccessBanner title={words.title} text={words.text} />
      <RecordCard
        project={{ name: project, format: params.projectMode || words.format, cover: resolveMediaSource(params.cover) }}
        entrant={{ name: entrant, logo: members && resolveOptionalMedia(params.teamLogo), sign: 'shield-checkmark' }}
        members={members}
        payment={payment}
      >
        <RecordRow
          icon="time-outline"
          label="报名时间"
          value={recordTime(asNumber(params.submittedAt), '请查看报名详情')}
        />
        <RecordRow scrolls icon="receipt-outline" label="订单编号" value={orderNumber} />
      </RecordCard>
      <Light.Card title="温馨提示">
        <Text style={look.muted}>请及时关注比赛赛程安排，比赛时间及场地信息将在比赛开始前通过站内通知发布。</Text>
        <Text style={look.muted}>在报名截止时间前，如赛事规则允许，队伍成员可在报名详情中进行修改。</Text>
      </Light.Card>
      {children}
    </RegistrationPage>
  );
}
