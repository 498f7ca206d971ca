import { getSessionToken } from '@/core/account/session';
import { ApiError } from '@/core/api/api-error';
import { uploadUserImage } from '@/core/api/upload';
import { withTimeLimit } from '@/core/async';
import { LoginRequired, Refusal, errorText } from '@/core/errors';
import { type PickedFile, pickPicture, releasePicked } from '@/core/platform/pick-picture';
import { NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS } from '@/features/home-netbar/venue-profile';

const TIME_LIMIT_MS = 45_000;

/** The upload has no limit of its own, and a form stays locked while it runs. */
async function uploadInTime(picture: PickedFile, token: string): Promise<string> {
  try {
    return await withTimeLimit(uploadUserImage({ ...picture, token }), TIME_LIMIT_MS, new ApiError('请求超时'));
  } catch (error) {
    if (!errorText(error, '').includes('后缀非法上传')) throw error;
    throw new Refusal('图片格式不支持，请选择 JPG 或 PNG 图片重新上传');
  }
}

/**
 * Lets the user pick a picture that everybody may see, and uploads it. Gives its address, or null after a cancelled
 * pick and once `isCurrent` says no. The caller tells of a failure; a missing token is one that asks for the login.
 */
export async function choosePublicPicture(isCurrent: () => boolean): Promise<string | null> {
  const [picture] = await pickPicture(NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS);
  if (!picture) return null;
  try {
    const token = await getSessionToken();
    if (!isCurrent()) return null;
    if (!token) throw new LoginRequired();
    const address = await uploadInTime(picture, token);
    return isCurrent() ? address : null;
  } finally {
    releasePicked(picture);
  }
}
