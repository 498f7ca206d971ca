import { type ImperativeRouter, useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';

import { useStore } from '@/core/store';
import { USER_AGREEMENT, policyHref } from '@/shell/policies/policies';
import { Light } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { personalRegistrationRequests } from '../attempts/personal-attempts';
import { KeptRoom } from '../kit/kept-room';
import { look } from '../kit/look';
import { personalFeeCopy } from '../kit/personal-texts';
import { RegistrationPage } from '../kit/registration-page';
import { type SignupRouteParams, useSignupParams } from '../kit/signup-params';
import { requestPersonalRegistration } from '../personal-api';
import { personalRecordParams } from '../personal-records';
import { signedInAccount } from '../protocol';
import { Agreement, ModeCard } from './choices';
import { FeeCard } from './fee-card';
import { LatestRegistrationCard } from './latest-registration-card';
import { ProfileCard, ProjectCard } from './project-cards';
import { SignupBar } from './signup-bar';
import { loadSignupData } from './signup-data';
import { ConfirmDialog, WithdrawDialog } from './signup-dialogs';
import { type SignupViewProps, createPersonalSignupPage } from './signup-page';
import { isRegistered, showsAttempt, shownModeOf, takesSignup } from './signup-state';

export function PersonalRegistrationLiveScreen() {
  const params = useSignupParams();
  // Nothing of one project may stay on show, or be paid for, under the address of another.
  return <Signup key={`${params.tournamentId}:${params.categoryId}`} params={params} />;
}

const createPage = (params: SignupRouteParams, router: ImperativeRouter) =>
  createPersonalSignupPage({
    params,
    account: signedInAccount,
    request: requestPersonalRegistration,
    attempts: personalRegistrationRequests,
    loadData: loadSignupData,
    open: {
      success: (record) =>
        router.replace({
          pathname: '/events/registration-success',
          params: personalRecordParams(record, record.payment),
        }),
      detail: (record) =>
        openRoute({ pathname: '/events/registration-detail', params: personalRecordParams(record, record.payment) }),
      agreement: (kind) =>
        openRoute(kind === 'rules' ? { pathname: '/events/signup-rules', params } : policyHref(USER_AGREEMENT)),
    },
  });

function Signup({ params }: { params: SignupRouteParams }) {
  const router = useRouter();
  const [page] = useState(() => createPage(params, router));
  const state = useStore(page);
  useFocusEffect(
    useCallback(() => {
      void page.focus();
      return page.blur;
    }, [page]),
  );

  // The notice stands at the end of a page that is longer than most screens. Once it has been shown, the page stays
  // where its reader puts it.
  const scroll = useRef<ScrollViewInstance>(null);
  const shownNotice = useRef('');
  const { notice, isLoading } = state;
  useEffect(() => {
    if (isLoading || notice === shownNotice.current) return;
    shownNotice.current = notice;
    if (!notice) return;
    const frame = requestAnimationFrame(() => scroll.current?.scrollToEnd());
    return () => cancelAnimationFrame(frame);
  }, [notice, isLoading]);

  const view = { page, state };
  return (
    <>
      <RegistrationPage title="个人赛报名" scrollRef={scroll} bar={takesSignup(state) && <SignupBar {...view} />}>
        <Content {...view} />
        {!state.data && showsAttempt(state) && (
          <Light.Card>
            <Light.ErrorLine text="仍有一笔原报名请求待确认，可先查询原结果。" />
          </Light.Card>
        )}
        {!!notice && (
          <Light.Card>
            <Light.ErrorLine text={notice} />
          </Light.Card>
        )}
      </RegistrationPage>
      <ConfirmDialog {...view} />
      <WithdrawDialog {...view} />
    </>
  );
}

function Content(view: SignupViewProps) {
  const { page, state } = view;
  const { data, attempt } = state;
  if (state.isLoading && !data) return <PageState is="loading" text="报名信息加载中" />;
  if (state.loadError) {
    return <PageState is="failed" text={state.loadError} actionLabel="重新加载" onActionPress={page.reloadPage} />;
  }
  if (!data) return null;

  return (
    <>
      <ProjectCard data={data} />
      <ProfileCard data={data} mode={shownModeOf(state)} />
      <KeptRoom isWaiting={!state.quote}>
        <LatestRegistrationCard {...view} />
        <FeeCard quote={state.quote} player={data.player} />
      </KeptRoom>
      {data.modes === 'both' && !isRegistered(state) && <ModeCard {...view} />}
      {attempt && showsAttempt(state) && (
        <Light.Card>
          <Light.ErrorLine text="有一笔原报名请求尚未确认，请先查询原结果；继续提交会使用同一编号和原确认参数。" />
          <Text style={look.muted}>{`原确认费用：${personalFeeCopy(attempt.amount_diamonds, attempt).amount}`}</Text>
        </Light.Card>
      )}
      {takesSignup(state) && <Agreement {...view} />}
    </>
  );
}
