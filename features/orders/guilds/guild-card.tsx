import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';

import { texts } from '../texts';
import { Portrait, ReviewChip } from './pieces';
import { ADMITTED, type GuildListItem, WAITING } from './records';

type GuildCardProps = {
  item: GuildListItem;
  /** The guild that the user joined or applied to. */
  isCurrent?: boolean;
  /** Of the user's own founding: nobody joins that, or writes to themselves. */
  isOwn?: boolean;
  canApply?: boolean;
  isPending?: boolean;
  isApplying?: boolean;
  onApply?: () => void;
  /** Given while the user's application can be withdrawn. */
  onCancel?: () => void;
};

export function GuildCard(props: GuildCardProps) {
  const { item, isCurrent, isOwn, canApply, isPending, isApplying, onApply, onCancel } = props;
  const { title, nickname, dec, team_id, team_sh, user_id, image } = item;
  const handleContactPress = () =>
    pushProtectedRoute(router, { pathname: '/messages/chat', params: { toid: user_id } });
  return (
    <View role="group" aria-label={title}>
      <Dark.Card style={styles.card}>
        <Portrait source={image} of="people" />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={texts.name}>
            {title}
          </Text>
          <Text numberOfLines={1} style={texts.support}>
            会长：{nickname}
          </Text>
          <Text numberOfLines={2} style={texts.label}>
            {dec}
          </Text>
          <Text style={texts.support}>公会 ID：{team_id}</Text>
        </View>
        <View style={styles.actions}>
          {!isOwn && user_id !== '' && (
            <Dark.Button
              look="soft"
              isSmall
              label={isCurrent ? '联系会长' : '联系'}
              accessibilityLabel={isCurrent ? '联系会长' : '联系公会会长'}
              onPress={handleContactPress}
            />
          )}
          {isCurrent && [ADMITTED, WAITING].includes(team_sh) && <ReviewChip isApproved={team_sh === ADMITTED} />}
          {onCancel && (
            <Dark.Button look="danger" isSmall label="撤销申请" accessibilityLabel="撤销公会申请" onPress={onCancel} />
          )}
          {canApply && !isOwn && (
            <Dark.Button
              isSmall
              label={isPending ? '待审核' : isApplying ? '申请中' : '申请加入'}
              accessibilityLabel={isPending ? '公会申请待审核' : '申请加入公会'}
              busy={isApplying}
              disabled={isPending}
              onPress={onApply}
            />
          )}
        </View>
      </Dark.Card>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1, gap: 3 },
  actions: { gap: 8 },
});
