import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { AppTextInput } from '@/ui/controls/text-input';
import { TournamentColors } from '@/ui/tokens';

import { Team } from '../kit';
import type { Channel } from './channel';

export function Composer({ channel }: { channel: Channel }) {
  const { text, failure } = useStore(channel.composer);
  const isSending = useStore(channel.deeds).running !== null;
  return (
    <View style={styles.composer}>
      <View style={styles.row}>
        <MaterialCommunityIcons aria-hidden name="plus-circle-outline" size={20} color={TournamentColors.textSoft} />
        <AppTextInput
          accessibilityLabel="频道消息"
          placeholder="发送消息..."
          placeholderTextColor={Team.skin.muted}
          returnKeyType="send"
          editable={!isSending}
          value={text}
          style={styles.input}
          onChangeText={channel.type}
          onSubmitEditing={channel.handleSend}
        />
        <Team.Button
          isSmall
          label={isSending ? '发送中' : '发送'}
          disabled={isSending || !text.trim()}
          onPress={channel.handleSend}
        />
      </View>
      <Team.ErrorLine text={failure} />
    </View>
  );
}

const styles = StyleSheet.create({
  composer: { paddingHorizontal: 8, paddingVertical: 3, borderTopWidth: 1, borderTopColor: Team.skin.line },
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 6 },
  input: { flex: 1, minWidth: 0, height: 40, padding: 0, color: Team.skin.text, fontSize: 14 },
});
