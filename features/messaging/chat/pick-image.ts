import { Refusal } from '@/core/errors';
import { isPickerMissing, pickPicture } from '@/core/platform/pick-picture';

export type ChatImageSource = 'album' | 'camera';

/** Null when the user cancels. */
export async function pickChatImageAsset({ source = 'album' }: { source?: ChatImageSource } = {}) {
  const isCamera = source === 'camera';
  try {
    const picked = await pickPicture({ source: isCamera ? 'camera' : 'library', quality: 0.8 });
    return picked[0] ?? null;
  } catch (error) {
    if (!isPickerMissing(error)) throw error;
    throw new Refusal(isCamera ? '当前环境暂不支持拍照' : '当前环境暂不支持选择图片');
  }
}
