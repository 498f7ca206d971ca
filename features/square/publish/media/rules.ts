import type { PublishVideoAsset } from '@/core/api/video-upload';
import type { PickedFile } from '@/core/platform/pick-picture';
import { toNumber } from '@/features/square/readings';

export const PUBLISH_IMAGE_LIMIT = 9;
const VIP_VIDEO_SECONDS = 60;
const MEGABYTE = 1024 * 1024;

export type PublishImage = { id: string } & Pick<PickedFile, 'uri' | 'file' | 'name' | 'type'>;

export const createPublishImage = ({ uri, file, name, type }: PickedFile, index: number): PublishImage => ({
  id: `${Date.now()}-${index}`,
  uri,
  file,
  name,
  type,
});

export const formatPublishVideoSize = (bytes: number) =>
  Number.isFinite(bytes) && bytes >= 0 ? `${(bytes / MEGABYTE).toFixed(1)}MB` : '';

/** Left out where there is no limit. */
export type VideoLimits = { megabytes?: number; seconds?: number };

export function getVideoLimits(upSize: unknown, configuredSeconds: unknown, isVip: boolean): VideoLimits {
  const megabytes = toNumber(upSize);
  const seconds = isVip ? VIP_VIDEO_SECONDS : toNumber(configuredSeconds);
  return {
    megabytes: Number.isFinite(megabytes) ? megabytes : undefined,
    seconds: Number.isFinite(seconds) && seconds > 0 ? seconds : undefined,
  };
}

/** "" for a video that may be published, also for one whose size or length the picker doesn't tell. */
export function checkVideo(
  { size, duration }: Pick<PublishVideoAsset, 'size' | 'duration'>,
  { megabytes = Infinity, seconds = Infinity }: VideoLimits,
): string {
  if (Number.isFinite(size) && size > megabytes * MEGABYTE) return `请勿超过${megabytes}M`;
  return Number.isFinite(duration) && duration > seconds * 1000 ? `视频时长不能超过${seconds}秒` : '';
}
