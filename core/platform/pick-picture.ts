import type { ImagePickerAsset } from 'expo-image-picker';
import { Platform } from 'react-native';

import { getPublishVideoDurationMilliseconds } from '@/core/api/video-upload';
import { errorText } from '@/core/errors';

import { loadImagePickerModule } from './picker-module';

type PickedKind = 'image' | 'video';

/** Goes to any upload as it is. Name and type are empty where the picker doesn't tell them. */
export type PickedFile = {
  kind: PickedKind;
  uri: string;
  /** In a browser only. */
  file?: File;
  name: string;
  /** The MIME type. */
  type: string;
  /** In bytes. */
  size?: number;
  /** Of a video. */
  durationMs?: number;
};

export type PickOptions = {
  source?: 'library' | 'camera';
  kinds?: readonly PickedKind[];
  /** How many at most. */
  limit?: number;
  /** Lets the user cut a single picture: freely, or to a width and height. A browser has no such step. */
  crop?: boolean | [width: number, height: number];
  /** From 0 to 1. */
  quality?: number;
  /** Ends a recording; a longer video from the library still comes through. */
  maxVideoSeconds?: number;
};

/**
 * A browser opens its dialog only within some seconds of the press, and a later pick never settles.
 * So a screen that picks calls this when it opens.
 */
export function preloadPicker(): void {
  loadImagePickerModule().catch(() => {});
}

/** Empty when the user cancels. Asks for no permission, and passes the picker's errors on. */
export async function pickPicture({
  source = 'library',
  kinds = ['image'],
  limit = 1,
  crop = false,
  quality,
  maxVideoSeconds,
}: PickOptions = {}): Promise<PickedFile[]> {
  // To the picker a limit of 0 means none.
  if (limit < 1) return [];
  const picker = await loadImagePickerModule();
  const launch = source === 'camera' ? picker.launchCameraAsync : picker.launchImageLibraryAsync;
  const { assets } = await launch({
    mediaTypes: kinds.map((kind) => `${kind}s` as const),
    allowsMultipleSelection: limit > 1,
    selectionLimit: limit,
    allowsEditing: crop !== false,
    aspect: Array.isArray(crop) ? crop : undefined,
    quality,
    videoMaxDuration: maxVideoSeconds,
  });
  // A browser knows no limit, and lets the user switch its filter off.
  return readAssets(assets)
    .filter(({ kind }) => kinds.includes(kind))
    .slice(0, limit);
}

/** Android may end the app while the picker is open; it keeps what was picked for the next start. */
export async function takePendingPick(): Promise<PickedFile[]> {
  const result = await (await loadImagePickerModule()).getPendingResultAsync();
  if (result && 'code' in result) throw new Error(result.message);
  return readAssets(result?.assets);
}

/** A browser keeps a picked file behind its address until this is called. */
export function releasePicked({ uri }: Pick<PickedFile, 'uri'>): void {
  if (uri.startsWith('blob:')) URL.revokeObjectURL(uri);
}

/** Whether a pick failed because the installed app has no picker. */
export const isPickerMissing = (error: unknown): boolean =>
  error instanceof Error && /native module|ImagePicker\S* is not available/i.test(error.message);

/** Like `errorText`, with a text of its own for an app that has no picker. */
export const pickFailureText = (error: unknown, failed: string, missing = '当前环境暂不支持选择图片'): string =>
  isPickerMissing(error) ? missing : errorText(error, failed);

const readAssets = (assets?: ImagePickerAsset[] | null) => (assets ?? []).filter(({ uri }) => uri).map(readAsset);

function readAsset({ uri, file, fileName, fileSize, mimeType, duration, type: marked }: ImagePickerAsset): PickedFile {
  const type = mimeType || file?.type || '';
  const isVideo = marked === 'video' || type.startsWith('video/');
  return {
    kind: isVideo ? 'video' : 'image',
    uri,
    file,
    name: fileName || file?.name || '',
    type,
    size: fileSize ?? file?.size,
    durationMs: duration ? getPublishVideoDurationMilliseconds({ duration, platform: Platform.OS }) : undefined,
  };
}
