import { useEffect, useRef, useState } from 'react';

import {
  type PickedFile,
  pickFailureText,
  pickPicture,
  preloadPicker,
  releasePicked,
} from '@/core/platform/pick-picture';

import { uploadVerificationImage } from '../api';
import { NO_PICKER } from '../kit/no-picker';

const NO_PHOTO = { preview: null as PickedFile | null, url: '', isUploading: false, error: '' };

/** The photo of the identity card. The address always belongs to the one on show: only the newest pick counts. */
export function useIdPhoto() {
  const [photo, setPhoto] = useState(NO_PHOTO);
  const picks = useRef(0);
  const { preview } = photo;
  useEffect(preloadPicker, []);
  useEffect(() => () => void (preview && releasePicked(preview)), [preview]);

  const edit = (change: Partial<typeof photo>) => setPhoto((now) => ({ ...now, ...change }));
  const failed = (error: unknown) => ({ url: '', error: pickFailureText(error, '图片上传失败', NO_PICKER) });

  async function upload(picked: PickedFile) {
    const own = (picks.current += 1);
    setPhoto({ ...NO_PHOTO, preview: picked, isUploading: true });
    const { uri, file, name, type } = picked;
    const outcome = await uploadVerificationImage({ uri, file, name, type }).then((url) => ({ url }), failed);
    if (own === picks.current) edit({ ...outcome, isUploading: false });
  }

  return {
    ...photo,

    async pick() {
      edit({ error: '' });
      try {
        const [picked] = await pickPicture({ crop: true, quality: 0.82 });
        if (picked) await upload(picked);
      } catch (error) {
        edit(failed(error));
      }
    },

    clear() {
      picks.current += 1;
      setPhoto(NO_PHOTO);
    },
  };
}
