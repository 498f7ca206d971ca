import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { router, useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { getSessionToken } from '@/core/account/session';
import { AccountChanged, LoginRequired, Refusal } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';

import { useActionDialog } from '../action-dialog';
import { getGameCertificationAuth } from '../api';
import { shared } from '../styles';
import { Waiting } from '../waiting';
import { type GameCertificationAuth, GameCertificationStatus as Status, readCertificationAuth } from './application';
import { ApplicationForm } from './application-form';
import { ALERT, CertificationPage } from './pieces';
import { CertificationStepHeader } from './step-header';

/** Beneath the login prompt. */
const UNCONFIGURED = readCertificationAuth(null);

async function loadCertificationAuth(gameId: string): Promise<GameCertificationAuth> {
  if (!gameId) throw new Refusal('缺少游戏信息');
  if (!(await getSessionToken())) throw new LoginRequired();
  return readCertificationAuth(await getGameCertificationAuth({ gameId }));
}

const askForLogin = (gameId: string) =>
  showGlobalLoginPrompt({ pathname: '/me/game-certification/apply', params: { gameId } });

export function GameCertificationApplyScreen() {
  const params = useLocalSearchParams();
  const id = getParamText(params.gameId);
  const game = { id, title: getParamText(params.title) || '选择游戏', image: getParamText(params.image) };
  const [load, loader] = useLoader<GameCertificationAuth>(accountSessionGuard);
  const { tell, dialog } = useActionDialog(null);
  // The refusal that the user has answered by opening the form again; a new load brings the panel back.
  const [reapplying, setReapplying] = useState<GameCertificationAuth>();

  const loadAuth = useCallback(
    () => void loader.load('first', () => loadCertificationAuth(id), { drop: 'now' }),
    [id, loader],
  );
  useEffect(() => loadAuth(), [loadAuth]);
  const needsLogin =
    load.is === 'failed' && !(load.error instanceof AccountChanged) && isLoginRequiredError(load.error);
  useEffect(() => {
    if (needsLogin) askForLogin(id);
  }, [id, load, needsLogin]);

  function tellSent() {
    tell('提交成功', '申请成功等待审核');
    loadAuth();
  }

  const auth = load.is === 'ready' ? load.data : needsLogin ? UNCONFIGURED : null;
  const state = auth && auth !== reapplying && getStatusConfig(auth);

  return (
    <CertificationPage>
      {state ? (
        <StatusState {...state} onRetry={auth.status === Status.refused ? () => setReapplying(auth) : undefined} />
      ) : (
        <>
          <CertificationStepHeader currentStep={2} title="申请认证" subtitle={`完善 ${game.title} 认证资料`} />
          {auth ? (
            <ApplicationForm
              game={game}
              auth={auth}
              askAuth={() => loadCertificationAuth(id)}
              onSent={tellSent}
              onReload={loadAuth}
              onLoginNeeded={() => askForLogin(id)}
            />
          ) : (
            <Waiting load={load} loading="正在加载认证资料" failed="认证资料加载失败" onRetry={loadAuth} />
          )}
        </>
      )}
      {dialog}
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
    <View style={[shared.card, styles.status]}>
      <View style={[styles.plate, { backgroundColor: `${color}26` }]}>
        <MaterialCommunityIcons name={icon} size={36} color={color} />
      </View>
      <Text style={shared.strong}>{title}</Text>
      <Text style={[shared.body, styles.message]}>{message}</Text>
      <Dark.Button label={onRetry ? '重新提交资料' : '返回'} onPress={onRetry ?? (() => goBack(router, '/me'))} />
    </View>
  </>
);

const styles = StyleSheet.create({
  status: { alignItems: 'center', paddingVertical: 32 },
  plate: { width: 68, height: 68, alignItems: 'center', justifyContent: 'center', borderRadius: 34 },
  message: { textAlign: 'center' },
});
