import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { AppTextInput } from '@/ui/controls/text-input';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { SmallTeamButton } from '../pieces/team-button';
import type { Channel } from './channel';

export function Composer({ channel }: { channel: Channel }) {
  const { text, is } = useStore(channel.composer);
  const isSending = is === 'sending';
  return (
    <View style={styles.composer}>
      <View style={styles.row}>
        <MaterialCommunityIcons aria-hidden name="plus-circle-outline" size={20} color={TournamentColors.textSoft} />
        <AppTextInput
          accessibilityLabel="频道消息"
          placeholder="发送消息..."
          placeholderTextColor={TournamentColors.textSoft}
          returnKeyType="send"
          editable={!isSending}
          value={text}
          style={styles.input}
          onChangeText={channel.type}
          onSubmitEditing={channel.handleSend}
        />
        <SmallTeamButton
          title={isSending ? '发送中' : '发送'}
          disabled={isSending || !text.trim()}
          onPress={channel.handleSend}
        />
      </View>
      {is === 'failed' && (
        <Text accessibilityRole="alert" style={styles.failure}>
          消息发送失败，请重试。
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  composer: { paddingHorizontal: 8, borderTopWidth: 1, borderTopColor: TournamentColors.line },
  row: { minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: 6 },
  input: { flex: 1, minWidth: 0, height: 40, padding: 0, color: TournamentColors.text, fontSize: 14 },
  failure: { marginTop: -4, paddingBottom: 6, color: TournamentColors.danger, fontSize: 12, lineHeight: 16 },
});
