import { type ReactNode, memo } from 'react';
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
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { listedPeers } from '../kit/listed-peers';
import { Badge } from './badge';
import { type Conversation, type PrivateConversation, formatChatTime } from './conversations';
import type { InboxView } from './inbox';

function openPrivateConversation({ id, name, avatar }: Conversation) {
  markPrivateConversationViewed(id);
  listedPeers.set(id, { name, avatar });
  openRoute({ pathname: '/messages/chat', params: { toid: id } });
}

export const PrivateCard = ({ chats, now }: Pick<InboxView, 'chats' | 'now'>) => (
  <ListCard
    title="私聊"
    emptyText="你还没有任何消息"
    rows={chats}
    now={now}
    mark="私"
    onOpen={openPrivateConversation}
  />
);

function openGroupConversation({ id, name }: Conversation) {
  if (id) openRoute({ pathname: '/messages/group-chat', params: { group_id: id, group_name: name } });
}

export const GroupCard = ({ groups, now }: Pick<InboxView, 'groups' | 'now'>) => (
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
    now={now}
    mark="群"
    onOpen={openGroupConversation}
  />
);

type Row = Conversation & Partial<PrivateConversation> & { unread: number };
type RowLook = { /** In place of a missing avatar. */ mark: string; onOpen: (row: Conversation) => void };
type ListCardProps = RowLook & { title: string; emptyText: string; actions?: ReactNode; rows: Row[]; now: Date };

/** Plain rows: only one page of conversations is ever loaded. */
function ListCard({ title, emptyText, actions, rows, now, ...look }: ListCardProps) {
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
        <ConversationRow
          key={keys[index]}
          row={row}
          isFirst={index === 0}
          time={formatChatTime(row.time, now)}
          {...look}
        />
      ))}
    </Home.Card>
  );
}

type ConversationRowProps = RowLook & { row: Row; isFirst: boolean; time: string };

const ConversationRow = memo(function ConversationRow({ row, isFirst, time, mark, onOpen }: ConversationRowProps) {
  const { name, avatar, avatarFrame, user, preview, unread } = row;
  return (
    <Press style={[styles.row, !isFirst && styles.divided]} onPress={() => onOpen(row)}>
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
            {time}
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
});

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
  name: { ...TEXT.label, flexShrink: 1, color: TournamentColors.text, fontWeight: '700' },
  time: { flexShrink: 0, maxWidth: '50%', marginLeft: 'auto', color: TournamentColors.textMuted, fontSize: 11 },
  preview: { ...TEXT.small, flex: 1, color: TournamentColors.textMuted },
});
