import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { uploadUserImage } from '@/core/api/upload';
import type { Deed, Deeds, OnShow } from '@/core/deeds';
import {
  type PickedFile,
  pickFailureText,
  pickPicture,
  preloadPicker,
  releasePicked,
} from '@/core/platform/pick-picture';
import { useStore } from '@/core/store';
import { useAction } from '@/core/use-action';
import { promptLoginFor } from '@/shell/access/failures';
import { goBack } from '@/shell/go-back';
import { showAppToast } from '@/ui/overlay/toast';
import { useDeeds } from '@/ui/page/use-deeds';

import { getVoiceRoomManage } from '../api';
import type { VoiceRoomManagement } from '../replies';

export const warn = (message: string) => showAppToast({ type: 'warning', message });

export const uploadCover = ({ uri, file, name, type }: PickedFile, emptyMessage: string) =>
  uploadUserImage({ uri, file, name, type, emptyMessage, fallbackMessage: '房间封面上传失败' });

export type RoomForm = ReturnType<typeof useRoomForm>;

/** Whoever leaves a form and comes back finds it on its way, and can't hand it in twice. */
export type Submissions = Deeds<'submit'>;

type HandedIn = Record<'title' | 'title_sub', string>;

/**
 * Name, notice and cover of a room on their way to the review, in an application or in a revision. `findHandedIn` tells
 * where the service holds what was handed in last.
 */
export function useRoomForm(
  submissions: Submissions,
  onShow: OnShow | null,
  findHandedIn: (own: VoiceRoomManagement) => HandedIn | null,
  initial = { name: '', notice: '' },
) {
  const router = useRouter();
  const [name, setName] = useState(initial.name);
  const [notice, setNotice] = useState(initial.notice);
  const [cover, setCover] = useState<PickedFile | null>(null);
  const [pickFailure, setPickFailure] = useState('');
  const [picking, runPick] = useAction();
  const [submitting, runSubmit] = useDeeds(onShow, submissions);
  const { end } = useStore(submissions);

  useEffect(preloadPicker, []);
  useEffect(() => (cover ? () => releasePicked(cover) : undefined), [cover]);

  const texts = { title: name.trim(), titleSub: notice.trim() };

  /** Another device of the owner may have handed in something else. */
  async function isHandedIn() {
    const held = findHandedIn(await getVoiceRoomManage());
    return held?.title === texts.title && held.title_sub === texts.titleSub;
  }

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
    failure: pickFailure || (end && end.is !== 'done' ? end.text : ''),
    isPicking: picking !== null,
    isSubmitting: submitting !== null,

    pickCover: () =>
      runPick('pick', async () => {
        setPickFailure('');
        submissions.forget();
        try {
          const [picked] = await pickPicture({ crop: [1, 1], quality: 0.82 });
          if (picked) setCover(picked);
        } catch (failure) {
          setPickFailure(pickFailureText(failure, '封面选择失败'));
        }
      }),

    /** Leaves the screen once it is with the service. */
    submit: async <Ready>(deed: Deed<unknown, Ready>) => {
      setPickFailure('');
      const sent = await runSubmit('submit', { ...deed, isDone: isHandedIn });
      if (!sent?.isSeen) return;
      if (sent.is !== 'done') return void promptLoginFor(sent.error);
      showAppToast({ type: 'success', message: sent.text });
      goBack(router, '/voice');
    },
  };
}
