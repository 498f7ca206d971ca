import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { useStore } from '@/core/store';
import type { MaterialIconName } from '@/ui/icon-names';
import { lightCardStyles } from '@/ui/page/light-card';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { IconLine } from '../pieces/icon-line';
import { TeamButton } from '../pieces/team-button';
import { TEAM_CHANNELS } from '../tables';
import type { Channel } from './channel';
import { Composer } from './composer';
import { MessageList } from './message-list';

const iconOf = (key: string) => TEAM_CHANNELS.find((known) => known.key === key)?.icon ?? 'forum-outline';

export function TeamChannel({ channel, onLayout }: { channel: Channel; onLayout: () => void }) {
  const { channelItems, selectedChannel, canAccess } = useStore(channel.state);
  const shown = channelItems.length > 0 ? channelItems : [...TEAM_CHANNELS];
  const keys = keysOf(shown, ({ key }) => key);

  return (
    <View style={[lightCardStyles.card, styles.panel]} onLayout={onLayout}>
      <View style={styles.side}>
        <Text style={[styles.title, styles.sideTitle]}>频道</Text>
        <ScrollView nestedScrollEnabled accessibilityRole="tablist" showsVerticalScrollIndicator={false}>
          {shown.map(({ key, label }, place) => (
            <Pressable
              key={keys[place]}
              accessibilityRole="tab"
              accessibilityLabel={label}
              aria-selected={key === selectedChannel}
              style={[styles.entry, key === selectedChannel && styles.selectedEntry]}
              onPress={() => channel.openChannel(key)}
            >
              <IconLine
                icon={iconOf(key)}
                text={label}
                size={14}
                bold={key === selectedChannel}
                color={key === selectedChannel ? TournamentColors.accent : TournamentColors.textMuted}
              />
            </Pressable>
          ))}
        </ScrollView>
      </View>
      <View style={styles.main}>
        <Text numberOfLines={1} style={[styles.title, styles.mainTitle]}>
          # {shown.find(({ key }) => key === selectedChannel)?.label || '全部频道'}
        </Text>
        <Talk channel={channel} />
        {canAccess && <Composer channel={channel} />}
      </View>
    </View>
  );
}

function Talk({ channel }: { channel: Channel }) {
  const { canAccess, messageLoading, messageError, messages } = useStore(channel.state);
  if (!canAccess) {
    return (
      <Notice
        icon="lock-outline"
        title="加入战队后查看频道"
        text="战队频道仅对成员开放，加入战队后可以查看和发送消息。"
        action={{ title: '查看成员列表', onPress: () => channel.openDetailTab('members') }}
      />
    );
  }
  if (messageLoading) return <Notice text="正在加载频道消息" />;
  if (messageError) {
    const action = { title: '重新加载', onPress: channel.onRetryMessages };
    return <Notice icon="alert-circle-outline" title="频道消息加载失败" text={messageError} action={action} />;
  }
  if (messages.length > 0) return <MessageList messages={messages} />;
  return <Notice icon="message-text-outline" title="频道还没有消息" text="发送第一条消息，和战队成员开始交流。" />;
}

type NoticeProps = {
  /** Without it a spinner turns. */
  icon?: MaterialIconName;
  title?: string;
  text: string;
  action?: { title: string; onPress: () => void };
};

function Notice({ icon, title, text, action }: NoticeProps) {
  return (
    <View style={styles.notice}>
      {icon ? (
        <MaterialCommunityIcons name={icon} size={38} color={TournamentColors.textSoft} />
      ) : (
        <ActivityIndicator color={TournamentColors.accent} />
      )}
      {!!title && <Text style={styles.noticeTitle}>{title}</Text>}
      <Text style={styles.noticeText}>{text}</Text>
      {action && <TeamButton secondary {...action} style={styles.noticeAction} />}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { height: 560, flexDirection: 'row', padding: 0, overflow: 'hidden' },
  side: { width: 118, paddingHorizontal: 8, backgroundColor: '#F3F4FC' },
  title: { color: TournamentColors.text, fontSize: 15, lineHeight: 58, fontWeight: '800' },
  sideTitle: { paddingLeft: 10 },
  entry: { minHeight: 42, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 10 },
  selectedEntry: { backgroundColor: TournamentColors.surface },
  main: { flex: 1 },
  mainTitle: { flexShrink: 0, paddingHorizontal: 12, borderBottomWidth: 1, borderBottomColor: TournamentColors.line },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 16 },
  noticeTitle: { color: TournamentColors.text, fontSize: 15, lineHeight: 21, fontWeight: '700', textAlign: 'center' },
  noticeText: { color: TournamentColors.textMuted, fontSize: 12, lineHeight: 18, textAlign: 'center' },
  noticeAction: { marginTop: 8 },
});
