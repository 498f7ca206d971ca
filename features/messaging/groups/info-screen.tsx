/*
 * Shows one group's record and offers the single step open to the user: enter, ask to join, or
 * wait. The route hands `Info` the group and session, `loadGroup` fills the loader, and the page
 * is drawn from it. A join runs through `useDeeds`, which gets the same loader and `loadGroup`, so
 * its outcome is judged by the loader's current record and not by the drawn one. Membership events
 * and reconnects read the record again.
 */
import { router } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { failureText } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { Light } from '@/ui/kits';
import { HeaderButton } from '@/ui/page/header-button';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { getGroupInfo, joinGroup } from '../api';
import { GroupPage, GroupPicture } from './group-page';
import { GroupRoute, type GroupScreenProps, groupHref, useMembershipChange } from './group-route';
import { getPrimaryAction, hasAsked, isMember } from './membership';
import { type GroupInfo, readGroupInfo } from './records';

export const GroupInfoScreen = () => <GroupRoute path="/messages/group-info" screen={Info} />;

function Info({ groupId, groupName, session }: GroupScreenProps) {
  const token = session?.loginToken;
  const [load, loader] = useLoader<GroupInfo>();
  const [joinError, setJoinError] = useState('');
  // Without a token or a group id nothing is requested. A new token or group makes a new function,
  // which sets off the loading effect again.
  const loadGroup = useCallback(async () => {
    if (token && groupId) await loader.load('quiet', () => getGroupInfo({ groupId, token }).then(readGroupInfo));
  }, [groupId, token, loader]);
  const [running, run] = useDeeds<'join'>({ get: loader.get, readAgain: loadGroup });
  // `void` keeps the promise from being returned, since React would take a returned value for the
  // effect's cleanup.
  useEffect(() => void loadGroup(), [loadGroup]);
  // The change may settle what a failed join left open, so the old error goes before the record is
  // read again.
  useMembershipChange(groupId, () => {
    setJoinError('');
    void loadGroup();
  });

  const loadError = failureText(load, '群资料加载失败');
  // Signed out or without a group id no request runs that could end the loading state, so those
  // cases go on to the failed or empty page.
  if (load.is !== 'ready') {
    return (
      <GroupPage title="群资料">
        {load.is === 'loading' && session !== null && groupId ? (
          <PageState is="loading" text="正在加载群资料" />
        ) : loadError ? (
          <PageState is="failed" icon="people-outline" text={loadError} actionLabel="重试" onActionPress={loadGroup} />
        ) : (
          <PageState is="empty" icon="people-outline" text="群资料不存在" />
        )}
      </GroupPage>
    );
  }

  const group = load.data;
  // The button calls `join` for whatever isn't 'enter' and leaves it to `disabled` to hold back
  // 'none'. A non-owner with status 0 in an approved group gets 'none', and so `disabled` is true.
  const { label, disabled, action } = getPrimaryAction(group);
  const chat = groupHref('/messages/group-chat', groupId, group.title || '群聊');
  const manage = () => openRoute(groupHref('/messages/group-manage', groupId, group.title || '群管理'));

  /** As it is now, and not as it was drawn at the press. */
  function is(test: (now: GroupInfo) => boolean) {
    const now = loader.get();
    return now.is === 'ready' && test(now.data);
  }

  async function join() {
    setJoinError('');
    const end = await run('join', {
      send: () => joinGroup({ groupId, token }),
      // Status 0, 1 or 3 counts as done: an application that waits for the owner is as much as
      // this press may reach.
      isDone: () => is(hasAsked),
      // The reply and the current record are both asked about membership, and either is enough to
      // choose the text for joined over the one for awaiting review.
      done: (answer) => (answer?.joined || is(isMember) ? '已加入群聊' : '申请已提交，等待群主审核'),
      failed: '加入群聊失败',
    });
    if (end && end.is !== 'done') setJoinError(end.text);
    // `end` may be missing, and a join that ended out of sight neither toasts nor moves the user.
    if (end?.is !== 'done' || !end.isSeen) return;
    toastEnd(end);
    // `replace` puts the chat in this page's place, so going back from it doesn't return here. A
    // mere applicant stays.
    if (end.result?.joined || is(isMember)) router.replace(chat);
  }

  return (
    <GroupPage
      title="群资料"
      action={group.is_owner && <HeaderButton label="群管理" icon="settings-outline" onPress={manage} />}
    >
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
        <Light.Card style={styles.profile}>
          <GroupPicture of="group" source={group.image} size={82} />
          <View style={styles.profileTexts}>
            <Text numberOfLines={2} style={styles.name}>
              {group.title || groupName || '未命名群组'}
            </Text>
            <Text selectable style={styles.facts}>
              群号 {group.id || groupId} · {group.member_count} 位成员
            </Text>
            <Light.Tag text={group.auto_pass ? '自由加入' : '申请审核'} />
          </View>
        </Light.Card>
        <Light.Card title="群介绍">
          <Text style={styles.intro}>{group.desc || '群主暂未填写群介绍'}</Text>
        </Light.Card>
        <Light.Card title="群成员" note={`${group.member_count} 人`}>
          <ScrollView
            horizontal
            tabIndex={0}
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.people}
          >
            <Person isOwner name={group.qunzhuname || '群主'} avatar={group.qunzhuhead} />
            {group.renlist.map(({ nickname, avatar }, index) => (
              <Person key={index} name={nickname || '成员'} avatar={avatar} />
            ))}
          </ScrollView>
        </Light.Card>
        <Light.ErrorLine text={running ? '' : joinError || loadError} />
        <Light.Button
          label={label}
          disabled={disabled}
          busy={running !== null}
          onPress={() => (action === 'enter' ? openRoute(chat) : join())}
        />
      </ScrollView>
    </GroupPage>
  );
}

function Person({ name, avatar, isOwner }: { name: string; avatar: string; isOwner?: boolean }) {
  return (
    <View style={styles.person}>
      <GroupPicture of="person" source={avatar} size={48} />
      <Text numberOfLines={1} style={styles.personName}>
        {name}
      </Text>
      {isOwner && <Light.Tag text="群主" />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12, paddingTop: 4, paddingHorizontal: 12, paddingBottom: 24 },
  profile: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  profileTexts: { flex: 1, alignItems: 'flex-start', gap: 6 },
  name: { ...TEXT.heading, color: TournamentColors.text, fontWeight: '800' },
  facts: { ...TEXT.small, color: TournamentColors.textMuted },
  intro: { ...TEXT.body, color: TournamentColors.text },
  people: { gap: 8 },
  person: { width: 64, alignItems: 'center', gap: 4 },
  personName: { ...TEXT.note, maxWidth: '100%', color: TournamentColors.textMuted },
});
