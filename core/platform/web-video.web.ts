import { Refusal } from '@/core/errors';

type VideoMetadata = { duration: number; width: number; height: number; posterUri: string };

const METADATA_TIMEOUT_MS = 5000;
const POSTER_SECOND = 0.1;
const POSTER_SIDE = 720;
const POSTER_QUALITY = 0.82;
/** The `readyState` from which a frame can be drawn. */
const HAVE_CURRENT_DATA = 2;

function drawPoster(video: HTMLVideoElement, canvas: HTMLCanvasElement): string {
  const { videoWidth, videoHeight } = video;
  const scale = Math.min(1, POSTER_SIDE / Math.max(videoWidth, videoHeight));
  canvas.width = Math.max(1, Math.round(videoWidth * scale));
  canvas.height = Math.max(1, Math.round(videoHeight * scale));
  const context = canvas.getContext('2d');
  if (!context) return '';
  context.drawImage(video, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/jpeg', POSTER_QUALITY);
}

/** A slow video, or one that gives no picture, resolves with what is known of it by then. */
export function readPublishWebVideoMetadata(
  sourceUrl: string,
  {
    createCanvasElement = () => document.createElement('canvas'),
    createVideoElement = () => document.createElement('video'),
    timeoutMilliseconds = METADATA_TIMEOUT_MS,
  } = {},
): Promise<VideoMetadata> {
  return new Promise((resolve, reject) => {
    const video = createVideoElement();
    const metadata: VideoMetadata = { duration: NaN, width: 0, height: 0, posterUri: '' };
    let seeking = false;

    function end() {
      clearTimeout(timer);
      video.onloadedmetadata = video.onloadeddata = video.onseeked = video.onerror = null;
      video.removeAttribute('src');
      video.load();
    }
    function settle() {
      end();
      resolve(metadata);
    }
    function capture() {
      try {
        if (metadata.width > 0 && metadata.height > 0) metadata.posterUri = drawPoster(video, createCanvasElement());
      } catch {
        // The video can be sent without a poster.
      }
      settle();
    }
    function seekPoster() {
      const { duration } = metadata;
      const second = Number.isFinite(duration) ? Math.min(POSTER_SECOND, duration - 0.01) : 0;
      seeking = second > 0;
      if (seeking) video.currentTime = second;
      else if (video.readyState >= HAVE_CURRENT_DATA) capture();
    }

    const timer = setTimeout(settle, timeoutMilliseconds);
    video.onloadedmetadata = () => {
      metadata.duration = video.duration;
      metadata.width = video.videoWidth;
      metadata.height = video.videoHeight;
      try {
        seekPoster();
      } catch {
        settle();
      }
    };
    video.onloadeddata = () => {
      if (!seeking) capture();
    };
    video.onseeked = capture;
    video.onerror = () => {
      end();
      reject(new Refusal('视频信息读取失败，请重新选择'));
    };
    video.preload = 'auto';
    video.playsInline = true;
    video.muted = true;
    video.src = sourceUrl;
    video.load();
  });
}

type WebVideo = { file: File; uri: string; posterPending: boolean } & Partial<VideoMetadata>;

export function createPublishWebVideoPickerResult({
  file,
  uri,
  duration = NaN,
  width = 0,
  height = 0,
  posterPending,
  posterUri = '',
}: WebVideo) {
  const asset = {
    uri,
    file,
    fileName: file.name,
    fileSize: file.size,
    mimeType: file.type,
    duration,
    width,
    height,
    posterPending,
    posterUri,
    type: 'video' as const,
  };
  return { canceled: false as const, assets: [asset] };
}

type PickerResult = ReturnType<typeof createPublishWebVideoPickerResult>;

type Selection = {
  file: File;
  createObjectUrl?: (file: File) => string;
  revokeObjectUrl?: (url: string) => void;
  readMetadata?: (url: string) => Promise<VideoMetadata>;
  /** Each may end the selection by returning false. */
  onInitialResult: (result: PickerResult) => boolean | void;
  onMetadataResult: (result: PickerResult) => boolean | void;
  onMetadataError: (error: unknown) => boolean | void;
};

/** Shows the video at once and its length and poster when they are read; tells whether it stays chosen. */
export async function processPublishWebVideoSelection({
  file,
  createObjectUrl = URL.createObjectURL,
  revokeObjectUrl = URL.revokeObjectURL,
  readMetadata = readPublishWebVideoMetadata,
  onInitialResult,
  onMetadataResult,
  onMetadataError,
}: Selection): Promise<boolean> {
  const uri = createObjectUrl(file);
  const keepUnless = (answer: boolean | void) => {
    if (answer === false) revokeObjectUrl(uri);
    return answer !== false;
  };

  if (!keepUnless(onInitialResult(createPublishWebVideoPickerResult({ file, uri, posterPending: true })))) return false;
  let metadata: VideoMetadata;
  try {
    metadata = await readMetadata(uri);
  } catch (error) {
    return keepUnless(onMetadataError(error));
  }
  return keepUnless(
    onMetadataResult(createPublishWebVideoPickerResult({ ...metadata, file, uri, posterPending: false })),
  );
}
