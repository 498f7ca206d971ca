import { type AccountCallOptions, accountPost } from '@/core/api/account-call';
import type { NumberOrText } from '@/core/api/envelope';
import { type Unread, asRecord } from '@/core/api/readers';
import { uploadUserImage } from '@/core/api/upload';
import type { UploadSource } from '@/core/api/upload-source';

/**
 * `status` is none or empty for somebody who has never applied, 0 under review, 1 passed and 3 refused; `body` tells
 * why it was refused.
 */
export type VerificationInfo = Unread<'status' | 'id' | 'body'>;

export const getVerificationInfo = async (options?: AccountCallOptions): Promise<VerificationInfo | null> =>
  asRecord(await accountPost('/api/user/renzheng_info', { type: 'work' }, '认证信息加载失败', options));

export const VERIFICATION_PASSED = 1;

/** The status as a number; -1 for somebody who has never applied, NaN for one that is no number. */
export const normalizeVerificationStatus = (info?: VerificationInfo | null): number =>
  info?.status || info?.status === 0 ? Number(info.status) : -1;

export const withdrawVerification = ({ id, ...options }: { id: NumberOrText } & AccountCallOptions) =>
  accountPost('/api/user/renzheng_del', { id }, '撤回申请失败', options);

/** `image` is the address of the uploaded photo of the identity card. */
export const submitVerification = ({
  name,
  idNumber,
  image,
  ...options
}: { name: string; idNumber: string; image: string } & AccountCallOptions) => {
  const body = { faren_name: name, faren_sfz: idNumber, images: image };
  return accountPost('/api/user/renzheng_pass', body, '提交认证失败', options);
};

export const uploadVerificationImage = (image: UploadSource & { token?: string }) =>
  uploadUserImage({ ...image, emptyMessage: '请选择身份证照片', fallbackMessage: '图片上传失败' });
