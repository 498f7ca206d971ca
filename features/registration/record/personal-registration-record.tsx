import { useFocusEffect, useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback } from 'react';

import { errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { Light } from '@/ui/kits';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { positiveId } from '../checks';
import { look } from '../kit/look';
import { OutlinedButton } from '../kit/outlined-button';
import { RegistrationPage } from '../kit/registration-page';
import { SIGNUP_STATUS, personalRecordParams } from '../personal-records';
import { type PersonalRecord, loadPersonalRecord } from './load-personal-record';
import { FactsCard, HistoryCard, ReasonCard, ReviewCard } from './personal-record-cards';

const businessId = (param: string | string[] | undefined) => positiveId(getParamText(param));

/** A player's own registration as it stands now: the personal mode of the detail and of the success route. */
export function PersonalRegistrationRecord({ success = false }: { success?: boolean }) {
  const params = useLocalSearchParams();
  const signupId = businessId(params.signupId);
  const paymentId = businessId(params.paymentId);
  const categoryId = businessId(params.categoryId);
  const tournamentId = businessId(params.tournamentId);

  const [load, loader] = useLoader<PersonalRecord>();
  const reload = useCallback(() => {
    const ask = () => loadPersonalRecord({ signupId, paymentId, categoryId, tournamentId }, success);
    void loader.load('first', ask, { drop: 'now' });
  }, [loader, signupId, paymentId, categoryId, tournamentId, success]);
  useFocusEffect(
    useCallback(() => {
      reload();
      return loader.stop;
    }, [reload, loader]),
  );

  return (
    <RegistrationPage title={success ? '报名提交结果' : '报名详情'}>
      {load.is === 'loading' && <PageState is="loading" text="正在读取本人报名" />}
      {load.is === 'failed' && (
        <Light.Card title="报名详情暂不可用">
          <PageState
            is="failed"
            text={errorText(load.error, '报名详情读取失败，请重试')}
            actionLabel="重新加载"
            onActionPress={reload}
          />
        </Light.Card>
      )}
      {load.is === 'ready' && <Cards shown={load.data} success={success} />}
    </RegistrationPage>
  );
}

function Cards({ shown, success }: { shown: PersonalRecord; success: boolean }) {
  const router = useRouter();
  const isRejected = shown.record.status === SIGNUP_STATUS.rejected;
  const params = personalRecordParams(shown.record);
  const { tournamentId, categoryId } = params;
  const manageRegistration = () =>
    router.dismissTo({ pathname: '/events/personal-signup', params: { tournamentId, categoryId } });

  return (
    <>
      <ReviewCard record={shown.record} success={success} />
      {isRejected && <ReasonCard {...shown} />}
      <FactsCard {...shown} />
      {!success && shown.record.payments.length > 1 && <HistoryCard {...shown} />}
      <Light.Card title="报名说明">
        <Text style={look.muted}>
          待审核时可进入报名管理查看撤回操作。被驳回后请按原因调整，再次确认报名；付费报名的退款以原付款记录为准。
        </Text>
      </Light.Card>
      {success && (
        <Light.Button
          label="查看报名详情"
          onPress={() => router.replace({ pathname: '/events/registration-detail', params })}
        />
      )}
      <OutlinedButton label={isRejected ? '调整并重新报名' : '进入报名管理'} onPress={manageRegistration} />
    </>
  );
}
