import { type ComponentProps, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { DateTimeField } from '@/ui/controls/date-time-field';
import { AppTextInput } from '@/ui/controls/text-input';
import { LightCard } from '@/ui/page/light-card';
import { Text } from '@/ui/text';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { PanelButton } from '../panel-button';
import { IconButton } from '../panel-pieces';
import { panelStyles } from '../panel-styles';
import { ActivityPoster } from './activity-card';
import type { ActivityDraft, SavedStatus } from './draft';

type TextName = Exclude<keyof ActivityDraft, 'id'>;

type ActivityEditorProps = {
  initial: ActivityDraft;
  isBusy: boolean;
  /** While a save runs: what was typed then would be lost at its end. */
  readOnly: boolean;
  onPickPoster: (take: (address: string) => void) => void;
  onSave: (draft: ActivityDraft, status: SavedStatus) => void;
  onClose: () => void;
};

/** One opening of the editor. It holds its own draft, so that a late picture can't land in another activity. */
export function ActivityEditor({ initial, isBusy, readOnly, onPickPoster, onSave, onClose }: ActivityEditorProps) {
  const [draft, setDraft] = useState(initial);
  const setter = (name: TextName) => (value: string) => setDraft((held) => ({ ...held, [name]: value }));
  const input = (name: TextName) => ({ value: draft[name], readOnly, onChangeText: setter(name) });
  const time = (name: TextName) => ({ value: draft[name], disabled: readOnly, onChange: setter(name) });
  const choice = (type: string) => ({
    isChosen: draft.activity_type === type,
    disabled: readOnly,
    onPress: () => setter('activity_type')(type),
  });
  const isOnline = draft.activity_type === 'online';

  return (
    <LightCard style={panelStyles.stack}>
      <View style={[panelStyles.row, styles.header]}>
        <Text accessibilityRole="header" style={[panelStyles.title, panelStyles.grow]}>
          {draft.id ? '编辑活动' : '新建活动'}
        </Text>
        <IconButton icon="close" label="关闭" onPress={onClose} />
      </View>
      {/* The editor opens below all cards; taking the focus brings it into sight. */}
      <Field {...input('title')} autoFocus placeholder="活动标题" maxLength={80} />
      <Field {...input('summary')} placeholder="列表简述（选填）" maxLength={240} />
      <View accessibilityRole="radiogroup" style={panelStyles.row}>
        <TypeChoice {...choice('offline')} label="线下活动" />
        <TypeChoice {...choice('online')} label="线上活动" />
      </View>
      <ActivityTimeField {...time('start_at')} label="开始时间" />
      <ActivityTimeField {...time('end_at')} label="结束时间" />
      <Field {...input('location')} placeholder={isOnline ? '线上参与方式（选填）' : '线下活动地点'} maxLength={240} />
      <Field
        {...input('description')}
        multiline
        placeholder="活动内容与参与说明"
        maxLength={5000}
        style={styles.description}
      />

      <View style={panelStyles.row}>
        <PanelButton
          label={isBusy ? '处理中…' : '从相册选择宣传图'}
          disabled={isBusy}
          style={styles.album}
          onPress={() => onPickPoster(setter('poster_image'))}
        />
        <Field
          {...input('poster_image')}
          placeholder="或粘贴宣传图链接"
          keyboardType="url"
          autoCapitalize="none"
          style={styles.link}
        />
      </View>
      <Text style={panelStyles.note}>建议图片比例 16:9，不强制；列表按图片原比例显示。</Text>
      <ActivityPoster source={draft.poster_image.trim()} />

      <View style={panelStyles.row}>
        <PanelButton
          label="保存草稿"
          disabled={isBusy}
          style={panelStyles.grow}
          onPress={() => onSave(draft, 'draft')}
        />
        <PanelButton
          look="main"
          label={isBusy ? '保存中…' : '发布活动'}
          disabled={isBusy}
          style={panelStyles.grow}
          onPress={() => onSave(draft, 'published')}
        />
      </View>
    </LightCard>
  );
}

function Field({ style, ...input }: ComponentProps<typeof AppTextInput>) {
  return (
    <AppTextInput
      {...input}
      accessibilityLabel={input.placeholder}
      placeholderTextColor={TournamentColors.textSoft}
      style={[panelStyles.field, style]}
    />
  );
}

function ActivityTimeField(field: ComponentProps<typeof DateTimeField>) {
  return (
    <View style={styles.time}>
      <Text style={panelStyles.note}>{field.label}</Text>
      <DateTimeField {...field} style={panelStyles.field} />
    </View>
  );
}

type TypeChoiceProps = { label: string; isChosen: boolean; disabled: boolean; onPress: () => void };

function TypeChoice({ label, isChosen, ...press }: TypeChoiceProps) {
  return (
    <Pressable
      {...press}
      accessibilityRole="radio"
      aria-checked={isChosen}
      style={[panelStyles.field, styles.choice, isChosen && styles.chosen]}
    >
      <Text style={[panelStyles.text, isChosen && styles.chosenLabel]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  header: { marginVertical: -8, marginRight: -10 },
  description: { minHeight: 110, paddingVertical: 10, textAlignVertical: 'top' },
  album: { minWidth: 144 },
  link: { flex: 1, minWidth: 0 },
  time: { gap: 4 },
  choice: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  chosen: { borderColor: HOME_COLORS.primary, backgroundColor: '#F1EAFF' },
  chosenLabel: { color: HOME_COLORS.primary, fontWeight: '700' },
});
