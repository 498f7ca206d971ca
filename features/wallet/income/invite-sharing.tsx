import { Image } from 'expo-image';
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { errorText } from '@/core/errors';
import { copyText } from '@/core/platform/clipboard';
import { useAction } from '@/core/use-action';
import { IMAGE_BUTTON, ImagePreviewModal } from '@/ui/media/image-preview';
import { saveImageUri } from '@/ui/media/save-image';
import { isSaveableImageUri } from '@/ui/media/saved-image';
import { AppDialog } from '@/ui/overlay/dialog';
import { openShareSheet } from '@/ui/overlay/share-sheet';
import { ANDROID_PERMISSION_SCENES } from '@/ui/permissions/permission-scenes';
import { useAndroidPermission } from '@/ui/permissions/permissions';

import type { InviteRewardOverview } from './invite-api';

const NO_LINK = '暂无推广链接';
const SAVE_FAILED = '二维码保存失败，请检查网络和相册权限后重试';
const SAVE_NOTICES = {
  saved: '二维码已保存到相册',
  'permission-denied': '未获得相册写入权限，请在系统设置中允许后重试',
  unavailable: '二维码缓存目录不可用，请重启客户端后重试',
};

/** Tells what became of it. */
export async function saveInviteQr(image: string, askPermission: () => Promise<boolean>): Promise<string> {
  if (!isSaveableImageUri(image)) return SAVE_FAILED;
  try {
    const { result, message } = await saveImageUri(image, askPermission, `invite-reward-qr-${Date.now()}.png`);
    return result === 'downloaded' ? message : SAVE_NOTICES[result];
  } catch {
    return SAVE_FAILED;
  }
}

export type InviteSharing = ReturnType<typeof useInviteSharing>;

/** The ways to hand out the invitation. Each tells of itself in a notice, which stays until the next press. */
export function useInviteSharing({ url, erweima }: InviteRewardOverview) {
  const { requestAppPermission } = useAndroidPermission();
  const [running, run] = useAction<'save'>();
  const [shareNotice, setShareNotice] = useState('');
  const [dialogNotice, setDialogNotice] = useState('');
  const [image, setImage] = useState('');
  const [shown, setShown] = useState<'dialog' | 'preview' | null>(null);

  return {
    shareNotice,
    dialogNotice,
    image,
    shown,
    isSaving: running === 'save',
    clearShareNotice: () => setShareNotice(''),
    preview: () => setShown('preview'),
    close: () => setShown(null),

    shareLink: () => {
      setShareNotice(url ? '' : NO_LINK);
      if (url) openShareSheet({ message: url }).catch((error) => setShareNotice(errorText(error, '推广链接分享失败')));
    },

    openQr: () => {
      setDialogNotice('');
      setShareNotice(erweima ? '' : '暂无推广二维码');
      if (!erweima) return;
      setImage(erweima);
      setShown('dialog');
    },

    copyLink: async () => {
      setDialogNotice(url ? '' : NO_LINK);
      if (url) setDialogNotice((await copyText(url)) ? '推广链接已复制' : '复制功能暂不可用，请更新客户端后重试');
    },

    saveQr: () =>
      run('save', async () => {
        setDialogNotice('');
        setDialogNotice(
          await saveInviteQr(image, () => requestAppPermission(ANDROID_PERMISSION_SCENES.SAVE_INVITE_QR)),
        );
      }),
  };
}

export function InviteQrDialog({ sharing }: { sharing: InviteSharing }) {
  const { shown, image, close } = sharing;
  return (
    <>
      <AppDialog
        visible={shown === 'dialog'}
        title="推广二维码"
        message={sharing.dialogNotice || '点击二维码查看大图，可截图保存后发送给好友'}
        showCloseButton
        dismissOnBackdropPress
        onRequestClose={close}
        actions={[
          { label: '复制链接', variant: 'secondary', icon: 'content-copy', onPress: sharing.copyLink },
          {
            label: '保存到相册',
            variant: 'primary',
            icon: 'download',
            loading: sharing.isSaving,
            onPress: sharing.saveQr,
          },
        ]}
      >
        <Pressable
          accessibilityRole={IMAGE_BUTTON}
          accessibilityLabel="预览推广二维码大图"
          style={styles.plate}
          onPress={sharing.preview}
        >
          <Image accessibilityLabel="" source={image} contentFit="contain" style={styles.code} />
        </Pressable>
      </AppDialog>
      <ImagePreviewModal imageUrl={shown === 'preview' ? image : ''} onClose={close} />
    </>
  );
}

const styles = StyleSheet.create({
  plate: {
    width: 190,
    height: 190,
    alignSelf: 'center',
    marginTop: 16,
    padding: 8,
    borderRadius: 14,
    backgroundColor: '#FFFFFF',
  },
  code: { flex: 1 },
});
