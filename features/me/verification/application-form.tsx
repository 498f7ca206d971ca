import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { Dark } from '@/ui/kits';
import { ListStatus } from '@/ui/list/list-status';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { CHOSEN, darkStyles } from '../kit/dark-look';
import type { Verification } from './use-verification';

const WIDE_FROM = 760;

export function ApplicationForm({ state, onFieldFocus }: { state: Verification; onFieldFocus: () => void }) {
  const isWide = useWindowDimensions().width >= WIDE_FROM;
  const { photo, texts } = state;
  return (
    <View style={[styles.stack, isWide && styles.sideBySide]}>
      <NoticePanel isWide={isWide} />
      <Dark.Card style={isWide && styles.wideForm}>
        <Press accessibilityLabel="上传身份证正面" onPress={state.handlePickImage}>
          <Picture source={photo.preview?.uri} standIn={<PhotoHint />} style={styles.photo} />
        </Press>
        {photo.isUploading && <ListStatus is="loading" text="正在上传身份证照片" />}
        <Dark.ErrorLine text={photo.error} />
        <Dark.Field
          label="姓名"
          placeholder="请填写姓名"
          value={texts.name}
          onChangeText={(name) => state.type({ name })}
          onFocus={onFieldFocus}
        />
        <Dark.Field
          label="身份证号"
          placeholder="请填写身份证号"
          autoCapitalize="characters"
          value={texts.idNumber}
          onChangeText={(idNumber) => state.type({ idNumber })}
          onFocus={onFieldFocus}
        />
        <Dark.ErrorLine text={state.errorMessage} />
        {!state.errorMessage && state.loadError !== '' && (
          <ListStatus is="failed" text={state.loadError} retryLabel="重新加载" onRetry={state.reload} />
        )}
        <Dark.Button
          label="提交审核"
          busy={state.submitting && '提交中'}
          disabled={!state.canSubmit}
          onPress={state.handleSubmit}
        />
      </Dark.Card>
    </View>
  );
}

const NoticePanel = ({ isWide }: { isWide: boolean }) => (
  <Dark.Card style={[styles.notice, isWide && darkStyles.fill]}>
    <View style={darkStyles.row}>
      <MaterialCommunityIcons name="shield-account-outline" size={24} color={Dark.skin.onSoft} />
      <Text style={[darkStyles.title, darkStyles.fill]}>资料用于平台实名认证审核</Text>
    </View>
    <Text style={darkStyles.note}>
      请上传清晰的身份证正面照片，并填写本人姓名和身份证号。审核通过后，认证信息会用于服务申请、房间创建等需要实名校验的功能。
    </Text>
  </Dark.Card>
);

const PhotoHint = () => (
  <>
    <MaterialCommunityIcons name="camera-plus-outline" size={34} color={Dark.skin.onSoft} />
    <Text style={darkStyles.title}>上传身份证正面</Text>
    <Text style={darkStyles.note}>禁止盗用他人图片，发现将封号</Text>
  </>
);

const styles = StyleSheet.create({
  stack: { gap: 14 },
  sideBySide: { flexDirection: 'row', alignItems: 'flex-start' },
  wideForm: { flex: 1.35 },
  notice: { gap: 8 },
  photo: {
    // The shape of the card itself.
    aspectRatio: 1.586,
    gap: 6,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: CHOSEN,
    borderRadius: 14,
    backgroundColor: Dark.skin.soft,
  },
});
