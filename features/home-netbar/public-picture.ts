import { uploadUserImage } from '@/core/api/upload';
import { Refusal, errorText } from '@/core/errors';
import type { PickOptions, PickedFile } from '@/core/platform/pick-picture';

/** For whatever everybody may see: a venue's picture, a prize, an activity's poster. */
export const NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS = Object.freeze<PickOptions>({
  kinds: ['image'],
  limit: 1,
  quality: 0.9,
});

export async function uploadPublicPicture(picture: PickedFile): Promise<string> {
  try {
    return await uploadUserImage(picture);
  } catch (error) {
    if (!errorText(error, '').includes('后缀非法上传')) throw error;
    throw new Refusal('图片格式不支持，请选择 JPG 或 PNG 图片重新上传');
  }
}
