import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { GrowingInput } from '../pieces/growing-input';
import { Square, SquareColors, squareStyles } from '../pieces/look';

type CommentComposerProps = {
  to_name: string;
  sendingComment: boolean;
  bottomInset: number;
  onSubmit: (content: string, onSent: () => void) => void;
  onCancelReply: () => void;
};

/** Holds what is typed: in the screen's hands every key would redraw post and comments. */
export function CommentComposer(props: CommentComposerProps) {
  const { to_name, sendingComment, bottomInset, onSubmit, onCancelReply } = props;
  const [sendmsgBoy, setSendmsgBoy] = useState('');
  const huifubody = to_name ? `回复：${to_name}` : '说点啥吧';

  function submit() {
    if (sendmsgBoy.trim()) onSubmit(sendmsgBoy, () => setSendmsgBoy(''));
  }

  return (
    <View style={[styles.composer, { paddingBottom: Math.max(12, bottomInset + 8) }]}>
      {to_name !== '' && (
        <View style={squareStyles.row}>
          <Text numberOfLines={1} style={styles.replyText}>
            {huifubody}
          </Text>
          <Press accessibilityLabel="取消回复" style={styles.cancel} onPress={onCancelReply}>
            <MaterialCommunityIcons name="close-circle" size={20} color={SquareColors.muted} />
          </Press>
        </View>
      )}
      <View style={styles.entry}>
        <GrowingInput
          maxLength={500}
          editable={!sendingComment}
          returnKeyType="send"
          submitBehavior="submit"
          placeholder={huifubody}
          placeholderTextColor={SquareColors.muted}
          value={sendmsgBoy}
          style={styles.well}
          textStyle={styles.typed}
          onChangeText={setSendmsgBoy}
          onSubmitEditing={submit}
        />
        <Square.Button
          isSmall
          label="发送"
          accessibilityLabel="发送评论"
          busy={sendingComment}
          style={styles.send}
          onPress={submit}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  composer: {
    gap: 8,
    paddingTop: 10,
    paddingHorizontal: 12,
    borderTopWidth: 1,
    borderColor: SquareColors.line,
    backgroundColor: SquareColors.surface,
  },
  replyText: { ...TEXT.small, flex: 1, paddingHorizontal: 4, color: SquareColors.accent },
  cancel: { margin: -12, padding: 12 },
  entry: { flexDirection: 'row', alignItems: 'flex-end', gap: 10 },
  well: { flex: 1, maxHeight: 108, overflow: 'hidden', borderRadius: 21, backgroundColor: SquareColors.inset },
  typed: { ...TEXT.label, paddingVertical: 10, paddingHorizontal: 14, color: SquareColors.text },
  // As high as a field of one line.
  send: { minWidth: 68, minHeight: 42 },
});
