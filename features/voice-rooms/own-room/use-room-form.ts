import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { uploadUserImage } from '@/core/api/upload';
import type { Deed, OnShow } from '@/core/deeds';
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
import { useDeeds } from '@/ui/page/use-deeds';

export const warn = (message: string) => showAppToast({ type: 'warning', message });

export const uploadCover = ({ uri, file, name, type }: PickedFile, emptyMessage: string) =>
  uploadUserImage({ uri, file, name, type, emptyMessage, fallbackMessage: '房间封面上传失败' });

export type RoomForm = ReturnType<typeof useRoomForm>;

/** Name, notice and cover of a room on their way to the review, in an application or in a revision. */
export function useRoomForm(onShow: OnShow, initial = { name: '', notice: '' }) {
  const router = useRouter();
  const [name, setName] = useState(initial.name);
  const [notice, setNotice] = useState(initial.notice);
  const [cover, setCover] = useState<PickedFile | null>(null);
  /** Null until something has been tried. */
  const [error, setError] = useState<string | null>(null);
  const [picking, runPick] = useAction();
  const [submitting, runSubmit] = useDeeds(onShow);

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

    /** Leaves the screen once it is with the service. */
    submit: async <Ready>(deed: Deed<unknown, Ready>) => {
      setError('');
      const end = await runSubmit('submit', deed);
      if (end && end.is !== 'done') return setError(end.text);
      if (!end?.isSeen) return;
      showAppToast({ type: 'success', message: end.text });
      goBack(router, '/voice');
    },
  };
}
