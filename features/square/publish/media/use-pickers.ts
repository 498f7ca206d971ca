import { useEffect, useEffectEvent } from 'react';
import { Platform } from 'react-native';

import { type VideoSource, createPublishVideoAsset, getPublishVideoPickerStrategy } from '@/core/api/video-upload';
import { errorText } from '@/core/errors';
import {
  type PickedFile,
  pickFailureText,
  pickPicture,
  preloadPicker,
  takePendingPick,
} from '@/core/platform/pick-picture';
import { useAction } from '@/core/use-action';
import { ANDROID_PERMISSION_SCENES } from '@/ui/permissions/permission-scenes';
import { useAndroidPermission } from '@/ui/permissions/permissions';

import type { PublishForm } from '../form';
import { PUBLISH_IMAGE_LIMIT, type VideoLimits, checkVideo, createPublishImage } from './rules';

/** Pictures and the video, from the album or the camera into the form. */
export function usePickers(form: PublishForm, limits: VideoLimits, areLimitsKnown: boolean) {
  const { requestAppPermission } = useAndroidPermission();
  const [, runImagePick] = useAction();
  const [videoPick, runVideoPick] = useAction();
  useEffect(preloadPicker, []);

  const addImages = () =>
    runImagePick('images', async () => {
      form.setError('');
      try {
        const picked = await pickPicture({
          limit: PUBLISH_IMAGE_LIMIT - form.get().draft.images.length,
          quality: 0.86,
        });
        form.edit(({ images }) => ({
          images: [...images, ...picked.map(createPublishImage)].slice(0, PUBLISH_IMAGE_LIMIT),
        }));
      } catch (error) {
        form.setError(pickFailureText(error, '图片选择失败', '当前环境不支持选择图片'));
      }
    });

  function takeVideo(picked: PickedFile | undefined, source?: VideoSource) {
    if (picked?.kind !== 'video') return;
    const { uri, file, name: fileName, size: fileSize, type: mimeType, durationMs: duration } = picked;
    const video = createPublishVideoAsset({ uri, file, fileName, fileSize, mimeType, duration }, source);
    const problem = checkVideo(video, limits);
    if (problem) form.setError(problem);
    else form.edit({ video });
  }

  async function pickVideo(source: VideoSource) {
    form.setError('');
    try {
      const { shouldRequestCameraPermission } = getPublishVideoPickerStrategy({ platform: Platform.OS, source });
      if (shouldRequestCameraPermission && !(await requestAppPermission(ANDROID_PERMISSION_SCENES.PUBLISH_CAMERA))) {
        return form.setError('请允许访问相机后再拍摄视频');
      }
      await runVideoPick('video', async () => {
        const [picked] = await pickPicture({ source, kinds: ['video'], quality: 1, maxVideoSeconds: limits.seconds });
        takeVideo(picked, source);
      });
    } catch (error) {
      form.setError(errorText(error, '视频选择失败'));
    }
  }

  const restorePendingVideoResult = useEffectEvent((isHere: () => boolean) =>
    takePendingPick().then(
      ([picked]) => isHere() && takeVideo(picked),
      (error: unknown) => isHere() && form.setError(errorText(error, '视频选择结果恢复失败')),
    ),
  );
  // Android hands a pending pick out only once, so it is not asked for before it can be checked.
  useEffect(() => {
    if (!areLimitsKnown) return;
    let isHere = true;
    void restorePendingVideoResult(() => isHere);
    return () => {
      isHere = false;
    };
  }, [areLimitsKnown, form]);

  return { addImages, pickVideo, isProcessingVideo: videoPick !== null };
}
