import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { useStore } from '@/core/store';
import { EventCenterFloatingButton } from '@/ui/controls/event-centre-button';
import { Home } from '@/ui/kits';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { HEADER_BUTTON_SHAPE } from '@/ui/page/header-button';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { useDeeds } from '@/ui/page/use-deeds';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { GroupCard, PrivateCard } from './conversation-cards';
import { type Inbox, type InboxTab, type InboxView, createInbox } from './inbox';
import { MessageTabBar, TAB_LABELS } from './message-tab-bar';
import { NoticeShortcuts } from './notice-shortcuts';
import type { NoticeType } from './notices';

export function MessagesScreen() {
  const [inbox] = useState(createInbox);
  const view = useStore(inbox);
  const [tab, setTab] = useState<InboxTab>('private');
  const [isAsking, setIsAsking] = useState(false);
  const [running, run] = useDeeds(inbox.onShow);
  const isMarking = running !== null;

  useEffect(() => inbox.open(), [inbox]);
  useFocusEffect(useCallback(() => inbox.loadMessages({ quiet: true }), [inbox]));

  async function markCurrentTabRead() {
    const end = await run('mark', inbox.markRead(tab));
    if (end?.is === 'done') setIsAsking(false);
    else if (end) inbox.showFailure(end.text);
  }
  const stopAsking = () => isMarking || setIsAsking(false);

  return (
    <View style={styles.page}>
      <ResponsiveScreen>
        <Header
          canRefresh={!view.isLoading}
          canMark={!view.isLoading && !view.isGuest && !isMarking}
          onRefresh={() => inbox.loadMessages()}
          onMark={() => setIsAsking(true)}
        />
        <Body inbox={inbox} view={view} tab={tab} onTab={setTab} />
      </ResponsiveScreen>
      <AppConfirmDialog
        variant="light"
        visible={isAsking}
        icon="check-all"
        title="一键已读"
        message={`是否将${TAB_LABELS[tab]}内消息标记为已读？`}
        confirmLabel="确认已读"
        isRunning={isMarking}
        mayCancel={!isMarking}
        onCancel={stopAsking}
        onConfirm={markCurrentTabRead}
      />
      <EventCenterFloatingButton />
    </View>
  );
}

type HeaderProps = { canRefresh: boolean; canMark: boolean; onRefresh: () => void; onMark: () => void };

function Header({ canRefresh, canMark, onRefresh, onMark }: HeaderProps) {
  return (
    <View style={styles.header}>
      <Press accessibilityLabel="刷新消息" disabled={!canRefresh} style={styles.heading} onPress={onRefresh}>
        <Text style={styles.title}>消息</Text>
        <Ionicons name="refresh" size={16} color={TournamentColors.textMuted} />
      </Press>
      <Press accessibilityLabel="标记当前分类已读" disabled={!canMark} style={HEADER_BUTTON_SHAPE} onPress={onMark}>
        <MaterialCommunityIcons name="check-all" size={20} color={HOME_COLORS.primary} />
      </Press>
    </View>
  );
}

type BodyProps = { inbox: Inbox; view: InboxView; tab: InboxTab; onTab: (tab: InboxTab) => void };

function Body({ inbox, view, tab, onTab }: BodyProps) {
  async function openNoticeList(type: NoticeType, title: string) {
    if (await inbox.readNotices(type)) openRoute({ pathname: '/messages/detail', params: { type, title } });
  }

  if (view.isLoading) return <StateCard is="loading" text="加载中" />;
  if (view.isGuest) return <LoginPrompt />;
  if (view.error) {
    return <StateCard is="failed" text={view.error} actionLabel="重试" onActionPress={() => inbox.loadMessages()} />;
  }
  return (
    <>
      <MessageTabBar active={tab} totals={view.totals} onSelect={onTab} />
      {tab === 'private' && <PrivateCard chats={view.chats} now={view.now} />}
      {tab === 'activity' && <NoticeShortcuts notices={view.notices} onOpen={openNoticeList} />}
      {tab === 'group' && <GroupCard groups={view.groups} now={view.now} />}
      {tab === 'channel' && (
        <StateCard is="empty" icon="radio-outline" text="暂无频道消息" hint="频道上线后会显示在这里" />
      )}
    </>
  );
}

const StateCard = (state: Parameters<typeof PageState>[0]) => (
  <Home.Card>
    <PageState kit={Home} {...state} />
  </Home.Card>
);

function LoginPrompt() {
  const minHeight = Math.max(360, useWindowDimensions().height - 204);
  return (
    <View style={[styles.prompt, { minHeight }]}>
      <View style={styles.plate}>
        <MaterialCommunityIcons name="message-lock" size={40} color={HOME_COLORS.primary} />
      </View>
      <Text style={styles.promptTitle}>登录后查看消息</Text>
      <Text style={styles.promptText}>私聊、群聊和官方通知会在这里同步。</Text>
      <Home.Button look="soft" label="去登录" style={styles.login} onPress={() => openRoute('/login')} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: TournamentColors.background },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: 12 },
  heading: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { color: TournamentColors.text, fontSize: 26, lineHeight: 34, fontWeight: '900' },
  prompt: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  plate: {
    width: 88,
    height: 88,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 10,
    borderRadius: 44,
    backgroundColor: TournamentColors.accentSoft,
  },
  promptTitle: { ...TEXT.heading, color: TournamentColors.text, fontWeight: '800' },
  login: { minWidth: 140 },
  promptText: { ...TEXT.body, marginBottom: 14, color: TournamentColors.textMuted },
});
