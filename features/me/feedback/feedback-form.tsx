import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { darkStyles } from '../kit/dark-look';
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
        <Dark.Card>
          <Dark.Field
            multiline
            label="建议与反馈"
            accessibilityLabel="建议与反馈内容"
            placeholder="请描述遇到的问题或你的建议"
            maxLength={LONGEST_TEXT}
            readOnly={running === 'submit'}
            note={`${text.trim().length}/${LONGEST_TEXT}`}
            value={text}
            style={styles.input}
            onChangeText={form.setText}
          />
        </Dark.Card>
        <Dark.Card>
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
        </Dark.Card>
        <Dark.ErrorLine text={error} />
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
            style={styles.removeTarget}
            onPress={() => onRemove(attachment)}
          >
            <View style={[darkStyles.centred, styles.remove]}>
              <MaterialCommunityIcons name="close" size={15} color="#FFFFFF" />
            </View>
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
  input: { minHeight: 168 },
  pick: { minWidth: 104 },
  // Wider than what is seen of it: a browser knows no `hitSlop`.
  removeTarget: { position: 'absolute', top: -6, right: -6, padding: 10 },
  remove: { width: 22, height: 22, borderRadius: 11, backgroundColor: 'rgba(5, 10, 24, 0.75)' },
});
