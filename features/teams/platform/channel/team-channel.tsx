/*
 * Draws a team's channels as a sidebar beside the chosen channel's messages and a composer. The
 * choice is kept in the page's place store and the messages in the channel's own loader, and the
 * view subscribes to both. Pressing another entry only writes the choice; the focus effect sees it
 * change and enters that channel. Without access the sidebar can still be used, but no channel is
 * entered and the composer is left out.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useFocusEffect } from 'expo-router';
import { useCallback } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { failureText, runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { useStore } from '@/core/store';
import type { MaterialIconName } from '@/ui/icon-names';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { Team } from '../kit';
import type { TeamsPage } from '../page/teams-page';
import { IconLine } from '../pieces/icon-line';
import { TEAM_CHANNELS } from '../tables';
import type { Channel } from './channel';
import { Composer } from './composer';
import { MessageList } from './message-list';

/**
 * The icon comes from the app's own table, by key, as the list from the loader isn't asked for
 * one. A key that the table doesn't know gets the forum icon.
 */
const iconOf = (key: string) => TEAM_CHANNELS.find((known) => known.key === key)?.icon ?? 'forum-outline';

type TeamChannelProps = {
  channel: Channel;
  place: TeamsPage['place'];
  /**
   * When false, the messages give way to a notice that leads to the member list.
   */
  canAccess: boolean;
  /**
   * Called when the sidebar is laid out, so the parent can scroll once the panel has its place.
   */
  onLayout: () => void;
};

export function TeamChannel({ channel, place, canAccess, onLayout }: TeamChannelProps) {
  const { selectedChannel } = useStore(place);
  const load = useStore(channel.loader);
  const talk = load.is === 'ready' ? load.data : null;
  // Until the loader is ready, or when it brings an empty list, the built-in table fills the
  // sidebar, so there are entries to press from the first draw.
  const shown = talk?.channels.length ? talk.channels : [...TEAM_CHANNELS];
  // Runs parallel to the entries: keys[at] belongs to shown[at], so both must come from the same
  // list.
  const keys = keysOf(shown, ({ key }) => key);

  // Runs on focus, and again while focused when one of the three dependencies changes; this is how
  // a new choice gets entered. What enter returns is passed on as the effect's result, which
  // serves as its cleanup. Without useCallback the effect would run anew at every draw.
  useFocusEffect(
    useCallback(() => (canAccess ? channel.enter(selectedChannel) : undefined), [channel, canAccess, selectedChannel]),
  );

  // Another key is only stored, and the effect above does the rest. The selected key would change
  // nothing in the store, so a second press on it reloads instead.
  function openChannel(key: string) {
    if (key !== selectedChannel) place.patch({ selectedChannel: key });
    else if (canAccess) channel.reload();
  }

  // The order of the checks matters: access first, then failure, then data of another channel, and
  // only then the messages or the empty notice.
  function content() {
    if (!canAccess) {
      return (
        <Notice
          icon="lock-outline"
          title="加入战队后查看频道"
          text="战队频道仅对成员开放，加入战队后可以查看和发送消息。"
          action={{ label: '查看成员列表', onPress: () => place.patch({ detailTab: 'members' }) }}
        />
      );
    }
    // Tested before the data, so a failure text takes the place of messages that are already in
    // hand.
    const error = failureText(load, '频道消息加载失败，请重试');
    if (error) {
      const action = { label: '重新加载', onPress: channel.reload };
      return <Notice icon="alert-circle-outline" title="频道消息加载失败" text={error} action={action} />;
    }
    // Right after a switch the loader may still hold the channel before: with data of "a" and "b"
    // selected, the old messages stay hidden. It also covers data that isn't there yet, so talk is
    // known to be present below.
    if (talk?.of !== selectedChannel) return runningStep(load) && <Team.Wait text="正在加载频道消息" />;
    if (talk.messages.length > 0) return <MessageList messages={talk.messages} />;
    return <Notice icon="message-text-outline" title="频道还没有消息" text="发送第一条消息，和战队成员开始交流。" />;
  }

  return (
    <Team.Card style={styles.panel}>
      <View style={styles.side} onLayout={onLayout}>
        <Text style={[styles.title, styles.sideTitle]}>频道</Text>
        <ScrollView nestedScrollEnabled accessibilityRole="tablist" showsVerticalScrollIndicator={false}>
          {shown.map(({ key, label }, at) => (
            <Press
              key={keys[at]}
              accessibilityRole="tab"
              accessibilityLabel={label}
              aria-selected={key === selectedChannel}
              style={[styles.entry, key === selectedChannel && styles.selectedEntry]}
              onPress={() => openChannel(key)}
            >
              <IconLine
                icon={iconOf(key)}
                text={label}
                size={14}
                bold={key === selectedChannel}
                color={key === selectedChannel ? Team.skin.onSoft : Team.skin.muted}
              />
            </Press>
          ))}
        </ScrollView>
      </View>
      <View style={styles.main}>
        <Text numberOfLines={1} style={[styles.title, styles.mainTitle]}>
          # {shown.find(({ key }) => key === selectedChannel)?.label || '全部频道'}
        </Text>
        <View style={styles.content}>{content()}</View>
        {canAccess && <Composer channel={channel} />}
      </View>
    </Team.Card>
  );
}

type NoticeProps = {
  icon: MaterialIconName;
  title: string;
  text: string;
  /**
   * Spread into the button as its label and handler; without it the notice has no button.
   */
  action?: { label: string; onPress: () => void };
};

const Notice = ({ icon, title, text, action }: NoticeProps) => (
  <View style={styles.notice}>
    <MaterialCommunityIcons name={icon} size={38} color={TournamentColors.textSoft} />
    <Text style={styles.noticeTitle}>{title}</Text>
    <Text style={styles.noticeText}>{text}</Text>
    {action && <Team.Button look="soft" {...action} />}
  </View>
);

/**
 * The fixed height bounds the sidebar's ScrollView, which would otherwise grow with its entries
 * inside the page's own list. Both titles share a line height of 58 and so stand level. The
 * sidebar's title starts 8 + 10 = 18 from the edge, just as the entries' content does.
 */
const styles = StyleSheet.create({
  panel: { height: 560, flexDirection: 'row', gap: 0, padding: 0, overflow: 'hidden' },
  side: { width: 118, paddingHorizontal: 8, backgroundColor: '#F3F4FC' },
  title: { color: Team.skin.text, fontSize: 15, lineHeight: 58, fontWeight: '800' },
  sideTitle: { paddingLeft: 10 },
  entry: { minHeight: 42, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 10 },
  selectedEntry: { backgroundColor: Team.skin.card },
  main: { flex: 1 },
  mainTitle: { flexShrink: 0, paddingHorizontal: 12, borderBottomWidth: 1, borderBottomColor: Team.skin.line },
  content: { flex: 1, justifyContent: 'center' },
  notice: { alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  noticeTitle: { ...TEXT.label, color: Team.skin.text, fontWeight: '700', textAlign: 'center' },
  noticeText: { ...TEXT.small, color: Team.skin.muted, textAlign: 'center' },
});
