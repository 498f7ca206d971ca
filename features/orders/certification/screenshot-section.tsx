import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Refusal } from '@/core/errors';
import { type PickedFile, pickFailureText, pickPicture, preloadPicker } from '@/core/platform/pick-picture';
import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import { AppDialog } from '@/ui/overlay/dialog';
import { ANDROID_PERMISSION_SCENES } from '@/ui/permissions/permission-scenes';
import { useAndroidPermission } from '@/ui/permissions/permissions';
import { Text } from '@/ui/text';

import { shared } from '../styles';
import { ErrorLine, Section } from './pieces';

type Source = 'library' | 'camera';

type ScreenshotSectionProps = {
  preview: string;
  error: string;
  isUploading: boolean;
  disabled: boolean;
  onPicked: (picked: PickedFile) => void;
  /** "" when a pick begins. */
  onError: (text: string) => void;
};

export function ScreenshotSection({
  preview,
  error,
  isUploading,
  disabled,
  onPicked,
  onError,
}: ScreenshotSectionProps) {
  const { requestAppPermission } = useAndroidPermission();
  const [isAsking, setIsAsking] = useState(false);
  useEffect(() => preloadPicker(), []);

  function handleImageSourcePress(source: Source) {
    setIsAsking(false);
    void handlePickImage(source);
  }

  async function handlePickImage(source: Source) {
    onError('');
    try {
      if (source === 'camera' && !(await requestAppPermission(ANDROID_PERMISSION_SCENES.GAME_CERT_CAMERA))) {
        throw new Refusal('请开启相机权限后再拍摄认证图片');
      }
      const [picked] = await pickPicture({ source, crop: true, quality: 0.82 });
      if (picked) onPicked(picked);
    } catch (failure) {
      onError(pickFailureText(failure, '图片上传失败', '当前安装包暂不支持图片选择，请更新到最新版本后重试'));
    }
  }

  return (
    <Section title="上传图片" hint="禁止盗用他人图片，发现将封号">
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="选择图片"
        disabled={disabled}
        style={styles.card}
        onPress={() => setIsAsking(true)}
      >
        {preview ? (
          <Image accessibilityLabel="" source={preview} contentFit="cover" style={styles.frame} />
        ) : (
          <View style={[styles.frame, styles.empty]}>
            <Ionicons name="camera-outline" size={32} color={COLORS.accent} />
          </View>
        )}
        {(!preview || isUploading) && <Text style={shared.body}>{isUploading ? '正在上传...' : '选择图片'}</Text>}
        <Text style={shared.support}>请上传能证明你游戏水平的截图</Text>
      </Pressable>
      <ErrorLine text={error} />
      <AppDialog
        dismissOnBackdropPress
        visible={isAsking}
        title="上传图片"
        message="请选择图片来源"
        backdropLabel="关闭图片来源选择"
        actions={[
          { label: '从相册选择', onPress: () => handleImageSourcePress('library') },
          { label: '拍摄', variant: 'primary', onPress: () => handleImageSourcePress('camera') },
        ]}
        onRequestClose={() => setIsAsking(false)}
      />
    </Section>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 4 },
  frame: { width: '100%', height: 160, marginBottom: 4, borderRadius: 12 },
  empty: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: COLORS.accent,
  },
});
