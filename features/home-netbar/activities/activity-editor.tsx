import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { DateTimeField } from '@/ui/controls/date-time-field';
import { Home } from '@/ui/kits';
import { useUploads } from '@/ui/media/use-uploads';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { IconButton } from '../panel-pieces';
import { NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS, uploadPublicPicture } from '../public-picture';
import { netbarLotteryStyles as look } from '../venue-look';
import { ActivityPoster } from './activity-card';
import { type ActivityDraft, type FinishedActivity, type SavedStatus, finishDraft } from './draft';

type TextName = Exclude<keyof ActivityDraft, 'id'>;

type ActivityEditorProps = {
  initial: ActivityDraft;
  isBusy: boolean;
  /** While a save runs: what was typed then would be lost at its end. */
  readOnly: boolean;
  onSave: (activity: FinishedActivity) => void;
  onClose: () => void;
};

/** One opening of the editor. It holds its own draft, so that a late picture can't land in another activity. */
export function ActivityEditor({ initial, isBusy, readOnly, onSave, onClose }: ActivityEditorProps) {
  const [draft, setDraft] = useState(initial);
  const [isUploading, upload] = useUploads(toastFailure);
  const isLocked = isBusy || isUploading;
  const setter = (name: TextName) => (value: string) => setDraft((held) => ({ ...held, [name]: value }));
  const input = (name: TextName, placeholder: string) => ({
    accessibilityLabel: placeholder,
    placeholder,
    value: draft[name],
    readOnly,
    onChangeText: setter(name),
  });
  const time = (name: TextName) => ({ value: draft[name], disabled: readOnly, onChange: setter(name) });
  const choice = (type: string) => ({
    isChosen: draft.activity_type === type,
    disabled: readOnly,
    onPress: () => setter('activity_type')(type),
  });
  const isOnline = draft.activity_type === 'online';

  const pickPoster = () =>
    upload({
      options: NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS,
      send: uploadPublicPicture,
      take: setter('poster_image'),
      failed: '宣传图上传失败',
    });

  function save(status: SavedStatus) {
    try {
      onSave(finishDraft(draft, status));
    } catch (refusal) {
      toastFailure(refusal, '');
    }
  }

  return (
    <Home.Card>
      <View style={[look.row, styles.header]}>
        <View style={look.grow}>
          <Home.Heading text={draft.id ? '编辑活动' : '新建活动'} />
        </View>
        <IconButton icon="close" label="关闭" onPress={onClose} />
      </View>
      {/* The editor opens below all cards; taking the focus brings it into sight. */}
      <Home.Field {...input('title', '活动标题')} autoFocus maxLength={80} />
      <Home.Field {...input('summary', '列表简述（选填）')} maxLength={240} />
      <View accessibilityRole="radiogroup" style={look.row}>
        <TypeChoice {...choice('offline')} label="线下活动" />
        <TypeChoice {...choice('online')} label="线上活动" />
      </View>
      <ActivityTimeField {...time('start_at')} label="开始时间" />
      <ActivityTimeField {...time('end_at')} label="结束时间" />
      <Home.Field {...input('location', isOnline ? '线上参与方式（选填）' : '线下活动地点')} maxLength={240} />
      <Home.Field {...input('description', '活动内容与参与说明')} multiline maxLength={5000} />

      <View style={look.row}>
        <Home.Button
          look="soft"
          label="从相册选择宣传图"
          busy={isUploading && '处理中…'}
          disabled={isLocked}
          style={styles.album}
          onPress={pickPoster}
        />
        <View style={look.grow}>
          <Home.Field {...input('poster_image', '或粘贴宣传图链接')} keyboardType="url" autoCapitalize="none" />
        </View>
      </View>
      <Text style={look.note}>建议图片比例 16:9，不强制；列表按图片原比例显示。</Text>
      <ActivityPoster source={draft.poster_image.trim()} />

      <View style={look.row}>
        <Home.Button look="soft" label="保存草稿" disabled={isLocked} style={look.grow} onPress={() => save('draft')} />
        <Home.Button
          label="发布活动"
          busy={readOnly && '保存中…'}
          disabled={isLocked}
          style={look.grow}
          onPress={() => save('published')}
        />
      </View>
    </Home.Card>
  );
}

function ActivityTimeField(field: ComponentProps<typeof DateTimeField>) {
  return (
    <View style={styles.time}>
      <Text style={look.note}>{field.label}</Text>
      <DateTimeField {...field} style={styles.field} />
    </View>
  );
}

type TypeChoiceProps = { label: string; isChosen: boolean; disabled: boolean; onPress: () => void };

function TypeChoice({ label, isChosen, ...press }: TypeChoiceProps) {
  return (
    <Press
      {...press}
      accessibilityRole="radio"
      aria-checked={isChosen}
      style={[styles.field, styles.choice, isChosen && styles.chosen]}
    >
      <Text style={[look.text, isChosen && styles.chosenLabel]}>{label}</Text>
    </Press>
  );
}

const { soft, onSoft } = Home.skin;

const styles = StyleSheet.create({
  header: { marginVertical: -8, marginRight: -10 },
  album: { minWidth: 144 },
  time: { gap: 4 },
  field: Home.fieldFrame,
  choice: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  chosen: { borderColor: onSoft, backgroundColor: soft },
  chosenLabel: { color: onSoft, fontWeight: '700' },
});
