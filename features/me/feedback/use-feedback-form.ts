import { useEffect, useState } from 'react';

import { getSessionToken } from '@/core/account/session';
import { errorText } from '@/core/errors';
import { type PickOptions, pickPicture, preloadPicker, releasePicked } from '@/core/platform/pick-picture';
import { useAction } from '@/core/use-action';

import { type FeedbackAttachment, submitFeedback, uploadFeedbackAttachment } from './api';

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

/** A submit lasts until `onSubmitted` has ended. */
export function useFeedbackForm(onSubmitted: () => Promise<void>) {
  const [text, setText] = useState('');
  const [attachments, setAttachments] = useState<FormAttachment[]>([]);
  const [error, setError] = useState('');
  const [running, run] = useAction<'upload' | 'submit'>();
  useEffect(() => preloadPicker(), []);

  const room = roomBeside(attachments);

  async function pick() {
    setError('');
    try {
      const files = await pickPicture({ ...room, quality: 0.82 });
      if (files.length === 0) return;
      await run('upload', async (isHere) => {
        const token = await getSessionToken();
        for (const { uri, file, name, type } of files) {
          if (!isHere()) return;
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
    await run('submit', async (isHere) => {
      setError('');
      try {
        await submitFeedback({ content, attachments: attachments.map(({ url, type }) => ({ url, type })) });
      } catch (failure) {
        return setError(errorText(failure, '反馈提交失败'));
      }
      attachments.forEach(release);
      setText('');
      setAttachments([]);
      if (isHere()) await onSubmitted();
    });
  }

  return { text, setText, attachments, canAdd: room.limit > 0, error, running, pick, remove, submit };
}
