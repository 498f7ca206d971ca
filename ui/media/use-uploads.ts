import { useCallback, useState } from 'react';

import { createDeeds } from '@/core/deeds';
import { type PickOptions, type PickedFile, pickPicture, releasePicked } from '@/core/platform/pick-picture';

import { showAppToast } from '../overlay/toast';
import { useDeeds } from '../page/use-deeds';

type Upload<Stored> = {
  options: PickOptions;
  send: (picture: PickedFile) => Promise<Stored>;
  /** Puts what the service gave for the picture into the form. */
  take: (stored: Stored) => void;
  done?: string;
  failed: string;
};

/** Pictures on their way into a form, one at a time. Once the form has gone, nobody hears of them. */
export function useUploads(tell: (error: unknown, fallback: string) => void) {
  const [uploads] = useState(() => createDeeds(() => {}));
  const [running, run] = useDeeds(null, uploads);

  const upload = useCallback(
    async <Stored>({ options, send, take, done, failed }: Upload<Stored>) => {
      const end = await run('upload', {
        // A picture that was lost on the way has changed nothing.
        prepare: async () => {
          const [picture] = await pickPicture(options);
          return picture && send(picture).finally(() => releasePicked(picture));
        },
        send: async (stored) => stored,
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
