import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { ListStatus } from '@/ui/list/list-status';
import { Picture } from '@/ui/media/picture';
import { AppDialog } from '@/ui/overlay/dialog';
import { AppNotice } from '@/ui/overlay/notice';
import { DarkPage } from '@/ui/page/dark-page';
import { APP_PAGE_HEADER_SIDE_WIDTH } from '@/ui/page/page-header';
import { PageState } from '@/ui/page/page-state';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Press } from '@/ui/skinned/press';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';

import { CHOSEN, darkStyles } from '../kit/dark-look';
import { MineHeader } from '../mine-header';
import { DateField, GenderPills } from './fields';
import { formatDate, parseBirthday } from './form';
import { InlineDatePicker } from './inline-date-picker';
import { useProfileEditor } from './use-profile-editor';

const BLUE = '#2F56D9';

type Editor = ReturnType<typeof useProfileEditor>;

export function MineEditScreen() {
  const editor = useProfileEditor();
  const { bottom } = useSafeAreaInsets();
  return (
    <DarkPage>
      <KeyboardAvoidingView behavior="padding" style={darkStyles.fill}>
        <MineHeader title="资料修改" rightContent={<SaveButton {...editor} />} />
        <ResponsiveScreen keyboardShouldPersistTaps="handled">
          {editor.isLoading ? (
            <Dark.Card style={darkStyles.column}>
              <PageState kit={Dark} is="loading" text="正在加载资料" />
            </Dark.Card>
          ) : (
            <View style={[darkStyles.column, styles.cards, { paddingBottom: bottom }]}>
              {!editor.isFilled && (
                <ListStatus
                  is="failed"
                  text="资料尚未加载，暂时无法保存"
                  retryLabel="重新加载"
                  onRetry={editor.reload}
                />
              )}
              <ProfileCard {...editor} />
              <FormSection {...editor} />
            </View>
          )}
        </ResponsiveScreen>
      </KeyboardAvoidingView>
      <Dialogs {...editor} />
    </DarkPage>
  );
}

const SaveButton = ({ isSaving, canSave, save }: Editor) => (
  <Dark.Button
    isSmall
    icon="content-save-outline"
    label="保存"
    busy={isSaving && '保存中'}
    disabled={!canSave}
    style={styles.save}
    onPress={save}
  />
);

const ProfileCard = ({ form, isUploading, isSaving, handlePickAvatar }: Editor) => (
  <Dark.Card style={darkStyles.row}>
    <Press accessibilityLabel="更换头像" disabled={isUploading || isSaving} onPress={handlePickAvatar}>
      <Picture
        source={form.avatar}
        standIn={<MaterialCommunityIcons name="account" size={44} color="#FFFFFF" />}
        style={styles.avatar}
      />
      <View style={[darkStyles.centred, styles.camera]}>
        {isUploading ? (
          <Spinner size="small" color="#FFFFFF" />
        ) : (
          <MaterialCommunityIcons name="camera" size={15} color="#FFFFFF" />
        )}
      </View>
    </Press>
    <View style={darkStyles.fill}>
      <Text numberOfLines={1} style={[darkStyles.title, styles.nickname]}>
        {form.nickname || '编辑资料'}
      </Text>
      <Text style={darkStyles.note}>完善基础信息，让别人更了解你</Text>
    </View>
  </Dark.Card>
);

function FormSection({ form, edit, isSaving }: Editor) {
  /** Null while the picker is closed. */
  const [pickerOpenedAt, setPickerOpenedAt] = useState<Date | null>(null);
  const bind = (name: 'nickname' | 'height' | 'weight' | 'job' | 'city' | 'signature') => ({
    value: form[name],
    readOnly: isSaving,
    onChangeText: (text: string) => edit({ [name]: text }),
  });

  return (
    <Dark.Card>
      <GenderPills value={form.sex} disabled={isSaving} onChange={(sex) => edit({ sex })} />
      <Dark.Field isRequired label="昵称" placeholder="给自己取个好听的名字吧" {...bind('nickname')} />
      <DateField
        label="生日"
        value={form.birthday}
        disabled={isSaving}
        onPress={() => setPickerOpenedAt(pickerOpenedAt ? null : new Date())}
      />
      {pickerOpenedAt && !isSaving && (
        <InlineDatePicker
          value={parseBirthday(form.birthday)}
          maximumDate={pickerOpenedAt}
          onChange={(day) => {
            edit({ birthday: formatDate(day) });
            setPickerOpenedAt(null);
          }}
        />
      )}
      <View style={darkStyles.row}>
        <View style={darkStyles.fill}>
          <Dark.Field label="身高(cm)" keyboardType="numeric" placeholder="请输入身高" {...bind('height')} />
        </View>
        <View style={darkStyles.fill}>
          <Dark.Field label="体重(kg)" keyboardType="numeric" placeholder="请输入体重" {...bind('weight')} />
        </View>
      </View>
      <Dark.Field label="职业" placeholder="请输入你的职业" {...bind('job')} />
      <Dark.Field label="城市" placeholder="请输入你的城市" {...bind('city')} />
      <Dark.Field
        isRequired
        multiline
        label="个性签名"
        maxLength={100}
        placeholder="写点有意思的签名吧"
        {...bind('signature')}
      />
    </Dark.Card>
  );
}

function Dialogs({ isSaved, closeSaved, error, closeError }: Editor) {
  const router = useRouter();
  const hasLeft = useRef(false);
  function leave() {
    // A double tap would leave the page before this one too.
    if (hasLeft.current) return;
    hasLeft.current = true;
    closeSaved();
    goBack(router, '/me');
  }

  return (
    <>
      <AppDialog
        visible={isSaved}
        icon="check"
        iconBackgroundColor={BLUE}
        title="保存成功"
        message="资料已更新"
        actions={[{ label: '确定', variant: 'primary', onPress: leave }]}
        onRequestClose={leave}
      />
      <AppNotice visible={error !== ''} message={error} onClose={closeError} />
    </>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 14 },
  save: { width: APP_PAGE_HEADER_SIDE_WIDTH },
  avatar: { width: 76, height: 76, borderRadius: 38, backgroundColor: BLUE },
  camera: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    width: 28,
    height: 28,
    borderRadius: 14,
    backgroundColor: CHOSEN,
  },
  nickname: { fontSize: 19, lineHeight: 28 },
});
