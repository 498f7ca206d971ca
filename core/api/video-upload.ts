import { clampNumber } from '@/core/clamp';
import { Refusal } from '@/core/errors';

export type VideoSource = 'camera' | 'library';

/** What a picker tells of a video; in a browser also the file itself. */
type PickedVideo = {
  uri?: string;
  file?: File;
  fileName?: string | null;
  fileSize?: number | null;
  mimeType?: string | null;
  duration?: number | null;
  posterPending?: boolean;
  posterUri?: string;
};

/** A size or duration that the picker left out is NaN, and so passes every "too large". */
export type PublishVideoAsset = {
  uri: string;
  file?: File;
  name: string;
  displayName: string;
  type: string;
  size: number;
  duration: number;
  posterPending: boolean;
  posterUri: string;
  /** None when the system ended the app during the pick and hands it over at the next start. */
  source?: VideoSource;
};

export type UploadProgress = { loadedBytes: number; totalBytes: number; percent: number };

/** The part of a `Response` that an upload looks at. */
export type UploadResponse = Pick<Response, 'ok' | 'status' | 'text'>;

const UPLOAD_TIMEOUT_MS = 300_000;
const TIMED_OUT = '视频上传超时，请检查网络后重试';

const mimeTypes = new Map([
  ['mov', 'video/quicktime'],
  ['m4v', 'video/x-m4v'],
  ['mp4', 'video/mp4'],
]);

export function getPublishVideoPickerStrategy({ platform, source }: { platform: string; source: VideoSource }) {
  return {
    shouldDeferUntilDismiss: platform === 'ios',
    shouldRequestCameraPermission: (platform === 'ios' || platform === 'android') && source === 'camera',
    shouldRequestMediaLibraryPermission: platform === 'ios' && source === 'library',
  };
}

const toNumber = (value: unknown) => Number(value ?? NaN);

/** Pickers in a browser tell seconds, those of a phone milliseconds. */
export function getPublishVideoDurationMilliseconds(asset: { duration?: number | null; platform: string }): number {
  return toNumber(asset.duration) * (asset.platform === 'web' ? 1000 : 1);
}

export function getPublishVideoMimeType(video: { fileName?: string | null; mimeType?: string | null }): string {
  const extension = /\.(\w+)$/.exec(video.fileName ?? '')?.[1]?.toLowerCase() ?? '';
  return video.mimeType?.trim() || mimeTypes.get(extension) || '';
}

export function createPublishVideoAsset(asset: PickedVideo, source?: VideoSource): PublishVideoAsset {
  const name = asset.file?.name.trim() || asset.fileName?.trim() || '';
  return {
    uri: asset.uri ?? '',
    file: asset.file,
    name,
    displayName: name,
    type: getPublishVideoMimeType({ fileName: name, mimeType: asset.file?.type.trim() || asset.mimeType }),
    size: toNumber(asset.fileSize),
    duration: toNumber(asset.duration),
    posterPending: asset.posterPending === true,
    posterUri: asset.posterUri ?? '',
    source,
  };
}

type ProgressUpload = {
  url: string;
  formData: FormData;
  onProgress?: (progress: UploadProgress) => void;
  withCredentials?: boolean;
  createRequest?: () => XMLHttpRequest;
  timeoutMilliseconds?: number;
};

/** Resolves with a reply of any status; only a transfer that did not come to an end rejects. */
export function uploadPublishVideoFormDataWithProgress({
  url,
  formData,
  onProgress,
  withCredentials = false,
  createRequest = () => new XMLHttpRequest(),
  timeoutMilliseconds = UPLOAD_TIMEOUT_MS,
}: ProgressUpload): Promise<UploadResponse> {
  return new Promise((resolve, reject) => {
    const request = createRequest();
    const settle = (report: () => void) => () => {
      request.onload = request.onerror = request.ontimeout = request.onabort = request.upload.onprogress = null;
      report();
    };
    const fail = (message: string) => settle(() => reject(new Refusal(message)));

    request.open('POST', url, true);
    request.withCredentials = withCredentials;
    request.timeout = Math.max(0, timeoutMilliseconds || 0);
    request.upload.onprogress = ({ lengthComputable, loaded, total }) => {
      if (!lengthComputable || total <= 0) return;
      const percent = clampNumber(Math.round((loaded / total) * 100), 0, 100);
      onProgress?.({ loadedBytes: loaded, totalBytes: total, percent });
    };
    request.onload = settle(() => {
      const { status, responseText } = request;
      resolve({ ok: status >= 200 && status < 300, status, text: async () => responseText || '' });
    });
    request.onerror = fail('视频上传失败，请检查网络后重试');
    request.ontimeout = fail(TIMED_OUT);
    request.onabort = fail('视频上传已取消');
    request.send(formData);
  });
}

export type FailedUpload = { status: number; payloadMessage: string; fallbackMessage?: string };

export function getUploadResponseErrorMessage({
  status,
  payloadMessage,
  fallbackMessage = '视频上传失败',
}: FailedUpload): string {
  if (payloadMessage) return payloadMessage;
  if (status === 413) return '视频文件超过服务器上传限制';
  if (status === 415) return '服务器不支持该视频格式';
  return status === 408 || status === 504 ? TIMED_OUT : fallbackMessage;
}
