import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppTextInput } from '@/ui/controls/text-input';
import { Text } from '@/ui/text';

import { AccentButton } from '../detail/accent-button';
import { SquareColors, squareStyles } from '../pieces/look';
import { Press } from '../pieces/press';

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
          <Press accessibilityLabel="取消回复" hitSlop={10} onPress={onCancelReply}>
            <MaterialCommunityIcons name="close-circle" size={20} color={SquareColors.muted} />
          </Press>
        </View>
      )}
      <View style={styles.entry}>
        <View style={styles.well}>
          {/* A browser's field doesn't grow with its text: this unseen twin gives it its height. */}
          <Text aria-hidden style={[styles.typed, styles.twin]}>{`${sendmsgBoy} `}</Text>
          <AppTextInput
            multiline
            maxLength={500}
            editable={!sendingComment}
            returnKeyType="send"
            submitBehavior="submit"
            placeholder={huifubody}
            placeholderTextColor={SquareColors.muted}
            value={sendmsgBoy}
            style={[styles.typed, StyleSheet.absoluteFill]}
            onChangeText={setSendmsgBoy}
            onSubmitEditing={submit}
          />
        </View>
        <AccentButton text="发送" label="发送评论" isBusy={sendingComment} onPress={submit} />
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
  replyText: { flex: 1, paddingHorizontal: 4, color: SquareColors.accent, fontSize: 13, lineHeight: 20 },
  entry: { flexDirection: 'row', alignItems: 'flex-end', gap: 10 },
  well: { flex: 1, maxHeight: 108, overflow: 'hidden', borderRadius: 21, backgroundColor: SquareColors.inset },
  typed: { paddingVertical: 10, paddingHorizontal: 14, color: SquareColors.text, fontSize: 15, lineHeight: 22 },
  twin: { opacity: 0 },
});
