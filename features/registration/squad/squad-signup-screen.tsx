import { Image } from 'expo-image';
import { useEffect, useRef } from 'react';
import { type ScrollViewInstance, StyleSheet, View } from 'react-native';

import { resolveMediaSource } from '@/features/tournaments/media';
import { warn } from '@/shell/warn';
import { Light } from '@/ui/kits';
import { openShareSheet, withPageAddress } from '@/ui/overlay/share-sheet';
import { ShareButton } from '@/ui/page/header-button';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { look } from '../kit/look';
import { RegistrationPage } from '../kit/registration-page';
import { type SignupRouteParams, useSignupParams } from '../kit/signup-params';
import { isMissingPlatformTeamError } from '../squad-rules';
import { ActionBar } from './action-bar';
import { MemberPickerSheet } from './member-picker-sheet';
import { StateBox } from './pieces';
import { SignupDialogs } from './signup-dialogs';
import type { SquadCategory } from './signup-state';
import { mainActionOf, modeTextOf, subtitleOf } from './signup-texts';
import { PendingBox } from './squad-card';
import { TeamSection } from './team-section';
import { type SignupProps, useSquadSignup } from './use-squad-signup';

export function PlatformSquadSignupPage() {
  const address = useSignupParams();
  // Nothing of one project may stay on show, or be paid for, under the address of another.
  return <SignupPage key={`${address.tournamentId}:${address.categoryId}`} address={address} />;
}

function SignupPage({ address }: { address: SignupRouteParams }) {
  const page = useSquadSignup(address);
  const { noticeText, errorText, orphanAttempts, selectedCategory } = page.view;
  const action = mainActionOf(page.view);

  // Both stand at the top of the page, and are mostly about something that was pressed at its end.
  const scroll = useRef<ScrollViewInstance>(null);
  useEffect(() => {
    if (noticeText || errorText) scroll.current?.scrollTo({ y: 0 });
  }, [noticeText, errorText]);

  return (
    <>
      <RegistrationPage
        title="团体赛报名"
        scrollRef={scroll}
        headerButton={<ShareButton label="分享报名页" onPress={() => shareSignupPage(selectedCategory)} />}
        bar={action && <ActionBar {...page} action={action} />}
      >
        {!!noticeText && <StateBox message={noticeText} />}
        {orphanAttempts.map((attempt) => (
          <PendingBox
            key={attempt.request_id}
            {...page}
            attempt={attempt}
            message="仍有原报名结果待确认，离队或赛事隐藏后也需要先查询。"
          />
        ))}
        <MainBlock {...page} />
      </RegistrationPage>
      <MemberPickerSheet {...page} />
      <SignupDialogs {...page} />
    </>
  );
}

function MainBlock(page: SignupProps) {
  const { loading, errorText, squads, selectedCategory, teamContext, projectCancelled, perPersonPricing } = page.view;
  if (loading && squads.length === 0) return <PageState is="loading" />;
  if (errorText && squads.length === 0) return <ErrorBox {...page} />;
  if (!selectedCategory) return <StateBox message="当前赛事没有开放平台战队报名的项目" />;
  return (
    <>
      <ProjectCard category={selectedCategory} perPerson={perPersonPricing} />
      {!!errorText && <ErrorBox {...page} />}
      {projectCancelled && <StateBox message="赛事项目已取消，已提交报名的退款结果请查看报名详情。" />}
      {teamContext ? (
        <TeamSection {...page} team={teamContext} />
      ) : (
        <StateBox message="请先创建或加入一个平台战队，再进行赛事报名。" {...TO_TEAMS} />
      )}
    </>
  );
}

const TO_TEAMS = { actionLabel: '进入平台战队', onAction: () => openRoute('/teams') };

const readSignupErrorAction = (text: string, reload: () => void) =>
  isMissingPlatformTeamError(text) ? TO_TEAMS : { actionLabel: '重新加载', onAction: reload };

function ErrorBox({ view: { errorText }, signup }: SignupProps) {
  return <StateBox message={errorText} {...readSignupErrorAction(errorText, signup.reload)} />;
}

function ProjectCard({ category, perPerson }: { category: SquadCategory; perPerson: boolean }) {
  return (
    <Light.Card style={look.row}>
      <Image
        accessibilityLabel=""
        source={resolveMediaSource(category.game?.music_image)}
        contentFit="cover"
        style={[look.picture, styles.picture]}
      />
      <View style={look.grow}>
        <Text numberOfLines={2} style={[look.strong, styles.name]}>
          {category.category_name}
        </Text>
        <Text numberOfLines={1} style={look.muted}>
          {subtitleOf(category, perPerson)}
        </Text>
      </View>
      <Light.Tag text={modeTextOf(category)} />
    </Light.Card>
  );
}

function shareSignupPage(category: SquadCategory | null): Promise<void> {
  const title = `${category?.category_name || '赛事项目'} · 团体赛报名`;
  return openShareSheet({ title, message: withPageAddress(title) }).catch(warn('报名页分享失败'));
}

const styles = StyleSheet.create({
  picture: { width: 64, height: 64 },
  name: TEXT.heading,
});
