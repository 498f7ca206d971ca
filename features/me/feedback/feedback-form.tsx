import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppTextInput } from '@/ui/controls/text-input';
import { Dark } from '@/ui/kits';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';

import { Press } from '../kit/buttons';
import { DARK, darkStyles } from '../kit/dark-look';
import { AttachmentTile, type Preview, tileStyles } from './attachment-tile';
import { type FormAttachment, LONGEST_TEXT, type useFeedbackForm } from './use-feedback-form';

type FeedbackFormProps = {
  tabs: ReactElement;
  form: ReturnType<typeof useFeedbackForm>;
  onPreview: (preview: Preview) => void;
};

export function FeedbackForm({ tabs, form, onPreview }: FeedbackFormProps) {
  const { text, attachments, error, running } = form;
  const isBusy = running !== null;
  return (
    <ResponsiveScreen keyboardShouldPersistTaps="handled" contentStyle={styles.page}>
      <View style={[darkStyles.column, styles.form]}>
        {tabs}
        <View style={[darkStyles.card, styles.card]}>
          <Text style={darkStyles.title}>建议与反馈</Text>
          <AppTextInput
            multiline
            accessibilityLabel="建议与反馈内容"
            placeholder="请描述遇到的问题或你的建议"
            placeholderTextColor={DARK.dim}
            maxLength={LONGEST_TEXT}
            readOnly={running === 'submit'}
            value={text}
            style={[darkStyles.input, darkStyles.longInput, darkStyles.body, styles.input]}
            onChangeText={form.setText}
          />
          <Text style={[darkStyles.note, styles.counter]}>{`${text.trim().length}/${LONGEST_TEXT}`}</Text>
        </View>
        <View style={[darkStyles.card, styles.card]}>
          <View style={darkStyles.row}>
            <View style={darkStyles.fill}>
              <Text style={darkStyles.title}>附件</Text>
              <Text style={darkStyles.note}>最多3张图片或1个视频</Text>
            </View>
            <Dark.Button
              look="soft"
              isSmall
              icon="image-plus"
              label="选择附件"
              busy={running === 'upload' && '上传中'}
              disabled={!form.canAdd || isBusy}
              style={styles.pick}
              onPress={form.pick}
            />
          </View>
          {attachments.length > 0 && (
            <AttachmentGrid attachments={attachments} isBusy={isBusy} onPreview={onPreview} onRemove={form.remove} />
          )}
        </View>
        {error !== '' && (
          <Text accessibilityRole="alert" style={darkStyles.error}>
            {error}
          </Text>
        )}
        <Dark.Button label="提交反馈" busy={running === 'submit' && '提交中'} disabled={isBusy} onPress={form.submit} />
      </View>
    </ResponsiveScreen>
  );
}

type AttachmentGridProps = Pick<FeedbackFormProps, 'onPreview'> & {
  attachments: FormAttachment[];
  isBusy: boolean;
  onRemove: (attachment: FormAttachment) => void;
};

function AttachmentGrid({ attachments, isBusy, onPreview, onRemove }: AttachmentGridProps) {
  const local = attachments.map(({ localUri, type }) => ({ url: localUri, type }));
  return (
    <View style={tileStyles.grid}>
      {attachments.map((attachment, index) => (
        <View key={index}>
          <AttachmentTile
            side={88}
            shown={local[index]!}
            among={local}
            videoName={attachment.name}
            onPreview={onPreview}
          />
          <Press
            accessibilityLabel={`删除附件 ${attachment.name}`}
            disabled={isBusy}
            hitSlop={8}
            style={[darkStyles.centred, styles.remove]}
            onPress={() => onRemove(attachment)}
          >
            <MaterialCommunityIcons name="close" size={15} color="#FFFFFF" />
          </Press>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  // The tabs stand where the history has them, at every width.
  page: { paddingTop: 0, paddingHorizontal: 0 },
  form: { gap: 12, paddingHorizontal: 16 },
  card: { gap: 10 },
  input: { minHeight: 168 },
  counter: { textAlign: 'right' },
  pick: { minWidth: 104 },
  remove: {
    position: 'absolute',
    top: 4,
    right: 4,
    width: 22,
    height: 22,
    borderRadius: 11,
    backgroundColor: 'rgba(5, 10, 24, 0.75)',
  },
});
