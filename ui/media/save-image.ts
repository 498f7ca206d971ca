/*
 * Saves a picture into the phone's album: fetches the download and album modules when a save is
 * asked for, has saveNativeImage do the work with them, and turns its outcome into a text for the
 * user.
 */
import type { useAndroidPermission } from '../permissions/permissions';
import { saveNativeImage } from './save-native-image';
import { type ImageSaveResult, SAVE_FAILED_MESSAGE } from './saved-image';

type RequestAppPermission = ReturnType<typeof useAndroidPermission>['requestAppPermission'];

/**
 * saveNativeImage never returns 'downloaded', but its type allows it, so the lookup by result
 * needs an entry for it.
 */
const MESSAGES = {
  saved: '图片已保存到相册',
  'permission-denied': '未获得相册写入权限，请允许后重试',
  unavailable: SAVE_FAILED_MESSAGE,
  downloaded: SAVE_FAILED_MESSAGE,
};

/** Fails with the error of the download or of the album. */
export async function saveImageUri(
  uri: string,
  requestAppPermission: RequestAppPermission,
  fileName?: string,
): Promise<ImageSaveResult> {
  const [fileSystem, mediaLibrary] = await Promise.all([
    import('@/core/platform/downloads'),
    import('expo-media-library/legacy'),
  ]);
  const requestPermission = () => requestAppPermission('save-image');
  const result = await saveNativeImage({ fileSystem, mediaLibrary, requestPermission, uri, fileName });
  return { result, message: MESSAGES[result] };
}
