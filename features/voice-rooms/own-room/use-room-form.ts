import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { uploadUserImage } from '@/core/api/upload';
import { errorText } from '@/core/errors';
import {
  type PickedFile,
  pickFailureText,
  pickPicture,
  preloadPicker,
  releasePicked,
} from '@/core/platform/pick-picture';
import { useAction } from '@/core/use-action';
import { goBack } from '@/shell/go-back';
import { showAppToast } from '@/ui/overlay/toast';

export const warn = (message: string) => showAppToast({ type: 'warning', message });

export const uploadCover = ({ uri, file, name, type }: PickedFile, emptyMessage: string) =>
  uploadUserImage({ uri, file, name, type, emptyMessage, fallbackMessage: '房间封面上传失败' });

export type RoomForm = ReturnType<typeof useRoomForm>;

/** Name, notice and cover of a room on their way to the review, in an application or in a revision. */
export function useRoomForm(initial = { name: '', notice: '' }) {
  const router = useRouter();
  const [name, setName] = useState(initial.name);
  const [notice, setNotice] = useState(initial.notice);
  const [cover, setCover] = useState<PickedFile | null>(null);
  /** Null until something has been tried. */
  const [error, setError] = useState<string | null>(null);
  const [picking, runPick] = useAction();
  const [submitting, runSubmit] = useAction();

  useEffect(preloadPicker, []);
  useEffect(() => (cover ? () => releasePicked(cover) : undefined), [cover]);

  const texts = { title: name.trim(), titleSub: notice.trim() };

  return {
    name,
    setName,
    notice,
    setNotice,
    /** As they are sent. */
    texts,
    /** The warning for the first of them that is empty. */
    missingText: !texts.title ? '请输入房间名称' : !texts.titleSub ? '请输入房间公告' : null,
    cover,
    error,
    isPicking: picking !== null,
    isSubmitting: submitting !== null,

    pickCover: () =>
      runPick('pick', async () => {
        setError('');
        try {
          const [picked] = await pickPicture({ crop: [1, 1], quality: 0.82 });
          if (picked) setCover(picked);
        } catch (failure) {
          setError(pickFailureText(failure, '封面选择失败'));
        }
      }),

    /** Leaves the screen once `send` has succeeded. */
    submit: (send: () => Promise<unknown>, { done, failed }: { done: string; failed: string }) =>
      runSubmit('submit', async (isHere) => {
        setError('');
        try {
          await send();
        } catch (failure) {
          const message = errorText(failure, failed);
          return isHere() ? setError(message) : showAppToast({ type: 'error', message });
        }
        showAppToast({ type: 'success', message: done });
        if (isHere()) goBack(router, '/voice');
      }),
  };
}
