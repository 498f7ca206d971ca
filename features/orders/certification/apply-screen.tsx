import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { router, useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { getSessionToken } from '@/core/account/session';
import { AccountChanged, LoginRequired, Refusal } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { useStore } from '@/core/store';
import { promptingLogin } from '@/shell/access/failures';
import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { AppNotice } from '@/ui/overlay/notice';
import { createDeedsOf } from '@/ui/page/deeds-of';
import { useDeeds } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';

import { getGameCertificationAuth } from '../api';
import { DIALOG_ACCENT } from '../kit/action-dialog';
import { Waiting } from '../kit/waiting';
import { texts } from '../texts';
import {
  type GameCertificationAuth,
  type GameCertificationForm,
  GameCertificationStatus as Status,
  readCertificationAuth,
} from './application';
import { ApplicationForm, toApplication } from './application-form';
import { ALERT, CertificationPage } from './pieces';
import { CertificationStepHeader } from './step-header';

/** Beneath the login prompt. */
const UNCONFIGURED = readCertificationAuth(null);

/** By the game's id. */
const applicationOf = createDeedsOf<'submit'>();

async function loadCertificationAuth(gameId: string): Promise<GameCertificationAuth> {
  if (!gameId) throw new Refusal('缺少游戏信息');
  if (!(await getSessionToken())) throw new LoginRequired();
  return readCertificationAuth(await getGameCertificationAuth({ gameId }));
}

export function GameCertificationApplyScreen() {
  const params = useLocalSearchParams();
  const id = getParamText(params.gameId);
  const game = { id, title: getParamText(params.title) || '选择游戏', image: getParamText(params.image) };
  return <ApplyPage key={id} game={game} />;
}

function ApplyPage({ game }: { game: { id: string; title: string; image: string } }) {
  const { id } = game;
  const [load, loader] = useLoader<GameCertificationAuth>(accountSessionGuard);
  /** The user has answered the refusal by opening the form again. */
  const [isReapplying, setIsReapplying] = useState(false);
  const [application] = useState(() => applicationOf(id));
  // Without dropping what is held: the form on it has been filled in.
  const readAgain = () => loader.load('quiet', () => loadCertificationAuth(id));
  useDeeds({ get: loader.get, readAgain }, application);
  const { end } = useStore(application);

  const loadAuth = useCallback(() => {
    const ask = () => loadCertificationAuth(id);
    void loader.load('first', promptingLogin(ask, toApplication(id)), { drop: 'now' });
  }, [id, loader]);
  useEffect(() => loadAuth(), [loadAuth]);

  function isUnderReview() {
    const now = loader.get();
    return now.is === 'ready' && now.data.status === Status.underReview;
  }

  /** Another device may have sent in something else. */
  function isTaken({ dec }: GameCertificationForm) {
    const now = loader.get();
    return isUnderReview() && ((now.is === 'ready' && now.data.form.dec === dec.trim()) || undefined);
  }

  function closeNotice() {
    application.forget();
    // Its reading may have failed, and the form must not stay on offer.
    if (!isUnderReview()) loadAuth();
  }

  const needsLogin =
    load.is === 'failed' && load.error instanceof LoginRequired && !(load.error instanceof AccountChanged);
  const auth = load.is === 'ready' ? load.data : needsLogin ? UNCONFIGURED : null;
  const state = auth && !(isReapplying && auth.status === Status.refused) && getStatusConfig(auth);

  return (
    <CertificationPage>
      {state ? (
        <StatusState {...state} onRetry={auth.status === Status.refused ? () => setIsReapplying(true) : undefined} />
      ) : (
        <>
          <CertificationStepHeader currentStep={2} title="申请认证" subtitle={`完善 ${game.title} 认证资料`} />
          {auth ? (
            <ApplicationForm game={game} auth={auth} application={application} isTaken={isTaken} onReload={loadAuth} />
          ) : (
            <Waiting load={load} loading="正在加载认证资料" failed="认证资料加载失败" onRetry={loadAuth} />
          )}
        </>
      )}
      <AppNotice
        visible={end?.is === 'done'}
        title="提交成功"
        message="申请成功等待审核"
        icon="check-circle-outline"
        iconBackgroundColor={DIALOG_ACCENT}
        onClose={closeNotice}
      />
    </CertificationPage>
  );
}

function getStatusConfig({ status, refusal }: GameCertificationAuth) {
  switch (status) {
    case Status.refused:
      return {
        color: ALERT,
        icon: 'alert-circle-outline',
        title: '游戏认证被拒绝',
        message: `拒绝理由：${refusal}`,
      } as const;
    case Status.passed:
      return {
        color: '#53E6A5',
        icon: 'check-decagram',
        title: '游戏认证已通过',
        message: '你的服务资料已展示在对应游戏下。',
      } as const;
    case Status.underReview:
      return {
        color: '#FFCF63',
        icon: 'clock-outline',
        title: '游戏认证审核中',
        message: '审核人员将在三个工作日内完成审核。',
      } as const;
    default:
      return null;
  }
}

type StatusStateProps = NonNullable<ReturnType<typeof getStatusConfig>> & { onRetry?: () => void };

const StatusState = ({ color, icon, title, message, onRetry }: StatusStateProps) => (
  <>
    <CertificationStepHeader compact currentStep={3} subtitle="认证资料已提交，后续状态会同步到这里" />
    <Dark.Card style={styles.status}>
      <View style={[styles.plate, { backgroundColor: `${color}26` }]}>
        <MaterialCommunityIcons name={icon} size={36} color={color} />
      </View>
      <Text style={texts.name}>{title}</Text>
      <Text style={[texts.body, styles.message]}>{message}</Text>
      <Dark.Button label={onRetry ? '重新提交资料' : '返回'} onPress={onRetry ?? (() => goBack(router, '/me'))} />
    </Dark.Card>
  </>
);

const styles = StyleSheet.create({
  status: { alignItems: 'center', paddingVertical: 32 },
  plate: { width: 68, height: 68, alignItems: 'center', justifyContent: 'center', borderRadius: 34 },
  message: { textAlign: 'center' },
});
