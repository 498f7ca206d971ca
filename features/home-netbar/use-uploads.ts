import { useCallback, useState } from 'react';

import { uploadUserImage } from '@/core/api/upload';
import { createDeeds } from '@/core/deeds';
import { Refusal, errorText } from '@/core/errors';
import { type PickOptions, type PickedFile, pickPicture, releasePicked } from '@/core/platform/pick-picture';
import { tellFailure } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';
import { useDeeds } from '@/ui/page/use-deeds';

/** For whatever everybody may see: a venue's picture, a prize, an activity's poster. */
export const NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS = Object.freeze<PickOptions>({
  kinds: ['image'],
  limit: 1,
  quality: 0.9,
});

type Upload<Stored> = {
  options: PickOptions;
  send: (picture: PickedFile) => Promise<Stored>;
  /** Puts what the service gave for the picture into the form. */
  take: (stored: Stored) => void;
  done?: string;
  failed: string;
};

/** Pictures on their way into a form, one at a time. Once the form has gone, nobody hears of them. */
export function useUploads(tell: (error: unknown, fallback: string) => void = tellFailure) {
  const [uploads] = useState(() => createDeeds(() => {}));
  const [running, run] = useDeeds(null, uploads);

  const upload = useCallback(
    async <Stored>({ options, send, take, done, failed }: Upload<Stored>) => {
      const end = await run('upload', {
        prepare: async () => (await pickPicture(options))[0],
        send: async (picture) => picture && send(picture).finally(() => releasePicked(picture)),
        failed,
      });
      if (!end?.isSeen) return;
      if (end.is !== 'done') return tell(end.error, end.text);
      if (end.result === undefined) return;
      take(end.result);
      showAppToast({ message: done });
    },
    [run, tell],
  );

  return [running !== null, upload] as const;
}

/** A picture that everybody may see. */
export async function uploadPublicPicture(picture: PickedFile): Promise<string> {
  try {
    return await uploadUserImage(picture);
  } catch (error) {
    if (!errorText(error, '').includes('后缀非法上传')) throw error;
    throw new Refusal('图片格式不支持，请选择 JPG 或 PNG 图片重新上传');
  }
}
