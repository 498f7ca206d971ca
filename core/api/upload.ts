import { Platform } from 'react-native';

import { getSessionToken } from '@/core/account/session';
import { withTimeLimit } from '@/core/async';
import { errorText } from '@/core/errors';
import { createFetchPart, createXhrPart, supportsNativeUriUpload } from '@/core/platform/upload-part';

import { ApiError } from './api-error';
import { isObject, isSuccessPayload, parseJson, readPayloadError } from './envelope';
import { getApiBaseUrl } from './environment';
import { serviceError } from './service-error';
import type { UploadSource } from './upload-source';
import {
  type FailedUpload,
  type UploadProgress,
  type UploadResponse,
  getUploadResponseErrorMessage,
  uploadPublishVideoFormDataWithProgress,
} from './video-upload';

type Settings = {
  /** The stored session's when absent. */
  token?: string;
  /** The errors for nothing to send, and for a failure without a better text. */
  emptyMessage?: string;
  fallbackMessage?: string;
};

/** On a phone: send the file behind `uri` as it is, whatever `file`, `name` and `type` say. */
type NativeUri = { nativeUriUpload?: boolean };
type Progress = { onProgress?: (progress: UploadProgress) => void };

type UserFileUpload = UploadSource &
  Settings &
  NativeUri &
  Progress & {
    path: string;
    /** Sent as it is read: a phone's `fetch` would hold all of it in memory, several times over. */
    isStreamed?: boolean;
    emptyMessage: string;
    fallbackMessage: string;
    responseErrorMessage?: (failed: FailedUpload) => string;
  };

const debug = (what: string, details: unknown) => console.log(`[upload-debug] ${what}`, details);

/** For the console: neither the token nor the file's folders. */
export const describeUpload = ({ uri, file, name, type }: UploadSource, token: string) => ({
  platform: Platform.OS,
  uri: uri?.split(/[?#]/)[0]?.split('/').pop(),
  file: file ? Object.keys(file) : false,
  name,
  type,
  hasToken: token !== '',
});

function createForm(token: string, file: Blob): FormData {
  const form = new FormData();
  form.append('token', token);
  form.append('file', file);
  return form;
}

const post = (url: string, body: FormData): Promise<UploadResponse> => fetch(url, { method: 'POST', body });

export async function uploadNativeUri({ url, uri, token }: { url: string; uri: string; token: string }) {
  return post(url, createForm(token, await createFetchPart({ uri })));
}

type FormSource = UploadSource & { token: string; emptyMessage: string };

/** The two ways to send a form want its file in different shapes. */
export async function createUploadFormData(
  { token, emptyMessage, ...source }: FormSource,
  createPart = createFetchPart,
): Promise<FormData> {
  if (!source.file && !source.uri) throw new ApiError(emptyMessage);
  debug('file-part', { name: source.name, type: source.type });
  return createForm(token, await createPart(source));
}

type Sending = UserFileUpload & { url: string; token: string };

async function send({ url, nativeUriUpload, isStreamed, onProgress, ...upload }: Sending): Promise<UploadResponse> {
  const { uri, token, emptyMessage } = upload;
  if (nativeUriUpload && supportsNativeUriUpload) {
    if (!uri) throw new ApiError(emptyMessage);
    return uploadNativeUri({ url, uri, token });
  }
  const formData = await createUploadFormData(upload, isStreamed ? createXhrPart : createFetchPart);
  debug('multipart', [...formData.keys()]);
  return isStreamed ? uploadPublishVideoFormDataWithProgress({ url, formData, onProgress }) : post(url, formData);
}

/** Long enough for any line that still moves. */
const LONGEST_MS = 120_000;
const LONGEST_VIDEO_MS = 300_000;

/** The address of the stored file, or an ApiError. Nothing is sent twice, and nothing waits for good. */
export const uploadUserFile = ({ longestMs = LONGEST_MS, ...upload }: UserFileUpload & { longestMs?: number }) =>
  withTimeLimit(uploadOnce(upload), longestMs, new ApiError('请求超时'));

async function uploadOnce(upload: UserFileUpload): Promise<string> {
  const { path, fallbackMessage, responseErrorMessage } = upload;
  const token = upload.token ?? (await getSessionToken());
  debug('params', { path, ...describeUpload(upload, token) });

  const response = await send({ ...upload, token, url: getApiBaseUrl() + path }).catch((error: unknown) => {
    throw new ApiError(errorText(error, fallbackMessage));
  });
  const { ok, status } = response;
  const reply = parseJson(await response.text().catch(() => ''));
  const isSuccess = isSuccessPayload(reply);
  const address = ok && isSuccess && isObject(reply.data) ? reply.data.file : undefined;
  if (typeof address === 'string' && address) return address;

  // The message of a success would read "uploaded".
  const payloadMessage = isSuccess ? '' : readPayloadError(reply, '');
  throw serviceError(
    responseErrorMessage?.({ status, payloadMessage, fallbackMessage }) ?? (payloadMessage || fallbackMessage),
  );
}

export const uploadUserImage = ({
  emptyMessage = '请选择图片',
  fallbackMessage = '图片上传失败',
  nativeUriUpload = true,
  ...image
}: UploadSource & Settings & NativeUri) =>
  uploadUserFile({ ...image, path: '/api/user/up_img', emptyMessage, fallbackMessage, nativeUriUpload });

export const uploadUserAudio = ({
  emptyMessage = '录音文件生成失败',
  fallbackMessage = '语音上传失败',
  ...audio
}: Pick<UploadSource, 'uri'> & Pick<Settings, 'token' | 'emptyMessage' | 'fallbackMessage'>) =>
  uploadUserFile({
    ...audio,
    path: '/api/user/up_mp3',
    emptyMessage,
    fallbackMessage,
    nativeUriUpload: true,
  });

export const uploadUserVideo = ({
  emptyMessage = '请选择视频',
  fallbackMessage = '视频上传失败',
  ...video
}: UploadSource & Settings & Progress) =>
  uploadUserFile({
    ...video,
    isStreamed: true,
    longestMs: LONGEST_VIDEO_MS,
    path: '/api/user/up_img',
    emptyMessage,
    fallbackMessage,
    responseErrorMessage: getUploadResponseErrorMessage,
  });
