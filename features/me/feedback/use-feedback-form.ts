import { useEffect, useState } from 'react';

import { beginAccountWork } from '@/core/account/work';
import type { OnShow } from '@/core/deeds';
import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import type { Paged } from '@/core/loading/paging';
import { type PickOptions, pickPicture, preloadPicker, releasePicked } from '@/core/platform/pick-picture';
import { serviceClock } from '@/core/realtime/service-clock';
import { useAction } from '@/core/use-action';
import { useDeeds } from '@/ui/page/use-deeds';

import { submitFeedback, uploadFeedbackAttachment } from '../api';
import type { Feedback, FeedbackAttachment } from '../records';

export const LONGEST_TEXT = 1000;
const MOST_IMAGES = 3;

export type FormAttachment = FeedbackAttachment & { localUri: string; name: string };

/** What may still be attached: up to three images, or one video and nothing else. */
function roomBeside(held: FormAttachment[]): Required<Pick<PickOptions, 'kinds' | 'limit'>> {
  if (!held[0]) return { kinds: ['image', 'video'], limit: 1 };
  return { kinds: ['image'], limit: held[0].type === 'video' ? 0 : MOST_IMAGES - held.length };
}

function attach(held: FormAttachment[], next: FormAttachment) {
  // Asked again, since a double tap may have opened two pickers for the same room.
  const { kinds, limit } = roomBeside(held);
  return limit > 0 && kinds.includes(next.type) ? [...held, next] : held;
}

const release = ({ localUri }: FormAttachment) => releasePicked({ uri: localUri });

type History = Omit<OnShow, 'get'> & { get: () => Load<Paged<Feedback>> };

export function useFeedbackForm(history: History, onSubmitted: () => void) {
  const [text, setText] = useState('');
  const [attachments, setAttachments] = useState<FormAttachment[]>([]);
  const [error, setError] = useState('');
  const [uploading, runUpload] = useAction<'upload'>();
  const [submitting, runSubmit] = useDeeds<'submit'>(history);
  useEffect(() => preloadPicker(), []);

  const room = roomBeside(attachments);

  async function pick() {
    setError('');
    try {
      const files = await pickPicture({ ...room, quality: 0.82 });
      if (files.length === 0) return;
      await runUpload('upload', async () => {
        const { token, ensureSameAccount } = await beginAccountWork();
        for (const { uri, file, name, type } of files) {
          ensureSameAccount();
          const uploaded = await uploadFeedbackAttachment({ uri, file, name, type, token });
          setAttachments((held) => attach(held, { ...uploaded, localUri: uri, name }));
        }
      });
    } catch (failure) {
      setError(errorText(failure, '附件上传失败'));
    }
  }

  function remove(gone: FormAttachment) {
    release(gone);
    setAttachments((held) => held.filter(({ url }) => url !== gone.url));
  }

  async function submit() {
    const content = text.trim();
    if (!content) return setError('请填写建议或反馈内容');
    if (content.length > LONGEST_TEXT) return setError('建议或反馈内容不能超过1000字');
    setError('');
    const pressedAt = Math.floor(serviceClock.now() / 1000) * 1000;
    const end = await runSubmit('submit', {
      send: () => submitFeedback({ content, attachments: attachments.map(({ url, type }) => ({ url, type })) }),
      isDone: () => {
        const now = history.get();
        const latest = now.is === 'ready' ? now.data.rows[0] : undefined;
        if (latest?.content !== content || latest.attachments.length !== attachments.length) return false;
        // The same may have been sent before.
        return Number(latest.create_time) >= pressedAt || undefined;
      },
      failed: '反馈提交失败',
    });
    if (!end) return;
    if (end.is !== 'done') return setError(end.text);
    attachments.forEach(release);
    setText('');
    setAttachments([]);
    onSubmitted();
  }

  return {
    text,
    setText,
    attachments,
    canAdd: room.limit > 0,
    error,
    running: submitting ?? uploading,
    pick,
    remove,
    submit,
  };
}
