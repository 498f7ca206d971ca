import { memo } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { ChatButton } from '../kit/chat-button';
import { rowStyles } from './group-list';
import { GroupPicture, Tag } from './group-page';
import type { GroupMember } from './records';

export type MemberScope = 'pending' | 'active';
export type MemberAction = 'approve' | 'reject' | 'kick';

const BUTTONS = {
  approve: { label: '同意', color: '#FFFFFF', backgroundColor: TournamentColors.accent },
  reject: { label: '拒绝', color: '#666D8A', backgroundColor: '#EEF0F6' },
  kick: { label: '踢出', color: '#B42335', backgroundColor: '#FFECEC' },
};

type MemberRowProps = {
  item: GroupMember;
  scope: MemberScope;
  ownerId: string;
  /** The `id` of the row that is being acted on. */
  processingId: string | null;
  onAction: (item: GroupMember, action: MemberAction) => void;
};

export const MemberRow = memo(function MemberRow({ item, scope, ownerId, processingId, onAction }: MemberRowProps) {
  const isOwner = item.user_id !== '' && item.user_id === ownerId;
  const isPending = scope === 'pending';
  const isProcessed = item.id === processingId;

  function button(action: MemberAction) {
    const { label, color, backgroundColor } = BUTTONS[action];
    return (
      <ChatButton
        accessibilityLabel={label}
        disabled={isProcessed}
        hitSlop={4}
        style={[styles.button, { backgroundColor }]}
        onPress={() => onAction(item, action)}
      >
        {isProcessed && action !== 'reject' ? (
          <ActivityIndicator size={16} color={color} />
        ) : (
          <Text style={[styles.buttonLabel, { color }]}>{label}</Text>
        )}
      </ChatButton>
    );
  }

  return (
    <View testID="member" style={rowStyles.row}>
      <GroupPicture of="person" source={item.avatar} size={44} />
      <View style={rowStyles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={rowStyles.name}>
            {item.nickname || '群成员'}
          </Text>
          {isOwner && <Tag text="群主" />}
        </View>
        <View style={styles.fact}>
          <Text style={rowStyles.detail}>{isPending ? '申请时间：' : 'Talvo号：'}</Text>
          <Text style={rowStyles.detail}>{isPending ? item.create_time : item.talvo_id || '—'}</Text>
        </View>
      </View>
      {isPending ? (
        <View style={styles.line}>
          {button('approve')}
          {button('reject')}
        </View>
      ) : (
        !isOwner && button('kick')
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // Beside two buttons the time goes to the next line as a whole.
  fact: { flexDirection: 'row', flexWrap: 'wrap' },
  button: { width: 48, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 17 },
  buttonLabel: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
});
