/*
 * Draws one applicant or member as a card: picture, name, owner tag, one fact and the buttons that
 * fit the tab. It keeps no state; a press goes up through `onAction`, and the running deed comes
 * back down as `processingId`.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';

import { rowStyles } from './group-list';
import { GroupPicture } from './group-page';
import type { GroupMember } from './records';

export type MemberScope = 'pending' | 'active';
/**
 * An action needs an entry both in `BUTTONS` here and in the manage screen's `DONE`, which are
 * looked up by it.
 */
export type MemberAction = 'approve' | 'reject' | 'kick';

const BUTTONS = {
  approve: { label: '同意', look: 'main' },
  reject: { label: '拒绝', look: 'soft' },
  kick: { label: '踢出', look: 'danger' },
} as const;

type MemberRowProps = {
  item: GroupMember;
  scope: MemberScope;
  ownerId: string;
  /** The `id` of the row that is being acted on. */
  processingId: string | null;
  onAction: (item: GroupMember, action: MemberAction) => void;
};

export const MemberRow = memo(function MemberRow({ item, scope, ownerId, processingId, onAction }: MemberRowProps) {
  // `ownerId` is '' until the group is known, so without the first test a row with no `user_id`
  // would be tagged as owner and lose its kick button.
  const isOwner = item.user_id !== '' && item.user_id === ownerId;
  const isPending = scope === 'pending';
  const isProcessed = item.id === processingId;

  // Both buttons of a pending row are disabled during its deed, but only approve turns busy,
  // whichever of the two was pressed.
  const button = (action: MemberAction) => (
    <Light.Button
      isSmall
      {...BUTTONS[action]}
      busy={isProcessed && action !== 'reject'}
      disabled={isProcessed}
      onPress={() => onAction(item, action)}
    />
  );

  return (
    <View testID="member">
      <Light.Card style={rowStyles.row}>
        <GroupPicture of="person" source={item.avatar} size={44} />
        <View style={rowStyles.texts}>
          <View style={styles.line}>
            <Text numberOfLines={1} style={rowStyles.name}>
              {item.nickname || '群成员'}
            </Text>
            {isOwner && <Light.Tag text="群主" />}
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
      </Light.Card>
    </View>
  );
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // Beside two buttons the time goes to the next line as a whole.
  fact: { flexDirection: 'row', flexWrap: 'wrap' },
});
