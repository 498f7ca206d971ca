import { getSessionToken } from '@/core/account/session';
import { accountPost } from '@/core/api/account-call';
import { getApiBaseUrl } from '@/core/api/environment';
import { asRecord, asText, listOf, recordOf } from '@/core/api/readers';
import { uploadUserImage, uploadUserVideo } from '@/core/api/upload';
import type { UploadSource } from '@/core/api/upload-source';
import { LoginRequired } from '@/core/errors';
import { type Paged, readPaged } from '@/core/loading/paging';
import { readTime } from '@/core/time';

export type FeedbackAttachment = { url: string; type: 'image' | 'video' };

/** The history may name a file by its path on the service's host. */
export const resolveFeedbackAttachmentUrl = (path: string) =>
  !path || /^https?:\/\//i.test(path) ? path : `${getApiBaseUrl()}/${path.replace(/^\//, '')}`;

const readAttachment = recordOf<FeedbackAttachment>({
  url: (value) => resolveFeedbackAttachmentUrl(asText(value)),
  type: (value) => (value === 'image' ? 'image' : 'video'),
});

const readSeconds = (value: unknown) => readTime(value, Infinity);

const readFeedbackRecord = recordOf({
  id: asText,
  status_text: asText,
  create_time: readSeconds,
  content: asText,
  attachments: listOf(readAttachment),
  admin_reply: asText,
  /** Null while unhandled. */
  handled_time: readSeconds,
});
export type FeedbackRecord = ReturnType<typeof readFeedbackRecord>;
export type FeedbackHistoryPage = Paged<FeedbackRecord>;

type WithToken = { token?: string };

async function post(path: string, body: object, given?: string) {
  const token = given ?? (await getSessionToken());
  if (!token) throw new LoginRequired();
  return accountPost(path, body, '请求失败', { token });
}

export const submitFeedback = ({
  token,
  ...report
}: { content: string; attachments: FeedbackAttachment[] } & WithToken) => post('/api/feedback/submit', report, token);

export async function getMyFeedback({ page = 1, token }: { page?: number } & WithToken): Promise<FeedbackHistoryPage> {
  const reply = asRecord(await post('/api/feedback/mine', { page }, token));
  return readPaged({ ...reply, list: reply?.data }, page, readFeedbackRecord);
}

export async function uploadFeedbackAttachment(source: UploadSource & WithToken): Promise<FeedbackAttachment> {
  const isVideo = source.type?.startsWith('video/');
  const url = await (isVideo ? uploadUserVideo : uploadUserImage)({
    ...source,
    emptyMessage: '请选择上传文件',
    fallbackMessage: '请求失败，请重试或联系客服',
  });
  return { url, type: isVideo ? 'video' : 'image' };
}
