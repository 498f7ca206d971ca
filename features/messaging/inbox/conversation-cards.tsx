import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { markPrivateConversationViewed } from '@/core/realtime/unread';
import { Home } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { UserAppearanceBadges } from '@/ui/people/appearance-badges';
import { UserAppearance } from '@/ui/people/avatar-frame';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { Badge } from './badge';
import { type Conversation, type GroupConversation, type PrivateConversation, formatChatTime } from './conversations';
import type { InboxView } from './inbox';

export function PrivateCard({ chats, now }: Pick<InboxView, 'chats' | 'now'>) {
  function openPrivateConversation({ id, name }: PrivateConversation) {
    markPrivateConversationViewed(id);
    openRoute({ pathname: '/messages/chat', params: { toid: id, toname: name } });
  }
  return (
    <ListCard
      title="私聊"
      emptyText="你还没有任何消息"
      rows={chats}
      draw={(chat) => <PrivateRow {...chat} now={now} onPress={() => openPrivateConversation(chat)} />}
    />
  );
}

function openGroupConversation({ id, name }: GroupConversation) {
  if (id) openRoute({ pathname: '/messages/group-chat', params: { group_id: id, group_name: name || '群聊' } });
}

export function GroupCard({ groups, now }: Pick<InboxView, 'groups' | 'now'>) {
  return (
    <ListCard
      title="群组"
      emptyText="你还没有加入任何群聊"
      actions={
        <>
          <Home.Button
            isSmall
            look="soft"
            label="发现群组"
            icon="magnify"
            onPress={() => openRoute('/messages/group-discover')}
          />
          <Home.Button
            isSmall
            look="soft"
            label="创建群组"
            icon="plus"
            onPress={() => openRoute('/messages/group-create')}
          />
        </>
      }
      rows={groups}
      draw={(group) => <GroupRow {...group} now={now} onPress={() => openGroupConversation(group)} />}
    />
  );
}

type ListCardProps<Row> = {
  title: string;
  emptyText: string;
  actions?: ReactNode;
  rows: Row[];
  draw: (row: Row) => ReactElement;
};

/** Plain rows: only one page of conversations is ever loaded. */
function ListCard<Row extends Conversation>({ title, emptyText, actions, rows, draw }: ListCardProps<Row>) {
  const keys = keysOf(rows, (row) => row.id);
  return (
    <Home.Card style={styles.card}>
      <View style={styles.head}>
        <View style={styles.title}>
          <Home.Heading text={title} />
        </View>
        {actions}
      </View>
      {rows.length === 0 && <PageState is="empty" kit={Home} icon="chatbubbles-outline" text={emptyText} />}
      {rows.map((row, index) => (
        <View key={keys[index]} style={index > 0 && styles.divided}>
          {draw(row)}
        </View>
      ))}
    </Home.Card>
  );
}

type RowProps = Conversation & Partial<PrivateConversation> & { unread: number; now: Date; onPress: () => void };

const PrivateRow = (row: RowProps) => <ConversationRow {...row} mark="私" />;
const GroupRow = (row: RowProps) => <ConversationRow {...row} name={row.name || `群聊 ${row.id}`} mark="群" />;

/** `mark` stands in place of a missing avatar. */
function ConversationRow({ mark, now, onPress, ...row }: RowProps & { mark: string }) {
  const { name, avatar, avatarFrame, user, preview, time, unread } = row;
  return (
    <Press style={styles.row} onPress={onPress}>
      <UserAppearance
        size={48}
        user={user}
        avatar={avatar}
        avatarFrame={avatarFrame}
        fallback={<Text style={styles.mark}>{mark}</Text>}
      />
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <UserAppearanceBadges user={user} />
          <Text numberOfLines={1} style={styles.time}>
            {formatChatTime(time, now)}
          </Text>
        </View>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.preview}>
            {preview}
          </Text>
          <Badge count={unread} />
        </View>
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  card: { gap: 0, paddingTop: 9, paddingBottom: 2 },
  head: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: TournamentColors.line },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  mark: {
    backgroundColor: TournamentColors.accentSoft,
    color: HOME_COLORS.primary,
    fontSize: 17,
    lineHeight: 48,
    fontWeight: '800',
    textAlign: 'center',
  },
  texts: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, color: TournamentColors.text, fontSize: 15, lineHeight: 21, fontWeight: '700' },
  time: { flexShrink: 0, maxWidth: '50%', marginLeft: 'auto', color: TournamentColors.textMuted, fontSize: 11 },
  preview: { flex: 1, color: TournamentColors.textMuted, fontSize: 13, lineHeight: 18 },
});
