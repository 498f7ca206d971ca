import { useEffect, useRef, useState } from 'react';

import { useAndroidPermission } from '../../permissions/permissions';
import { saveImageUri } from '../save-image';
import { SAVE_FAILED_MESSAGE, isSaveableImageUri } from '../saved-image';

const NOTICE_MS = 1800;

/** The picture offered for saving, and what became of it. */
export function useImageSaving() {
  const { requestAppPermission } = useAndroidPermission();
  const [target, setTarget] = useState('');
  const [isSaving, setIsSaving] = useState(false);
  // An object, so that the same text again starts its time again.
  const [notice, setNotice] = useState<{ text: string } | null>(null);
  const isBusy = useRef(false);

  useEffect(() => {
    if (!notice) return;
    const timer = setTimeout(() => setNotice(null), NOTICE_MS);
    return () => clearTimeout(timer);
  }, [notice]);

  async function save() {
    if (isBusy.current) return;
    isBusy.current = true;
    setIsSaving(true);
    try {
      const { result, message } = await saveImageUri(target, requestAppPermission);
      setNotice({ text: message });
      const isDone = result === 'saved' || result === 'downloaded';
      if (isDone) setTarget((current) => (current === target ? '' : current));
    } catch {
      setNotice({ text: SAVE_FAILED_MESSAGE });
    } finally {
      isBusy.current = false;
      setIsSaving(false);
    }
  }

  return {
    target,
    isSaving,
    notice,
    /** A picture that has just been picked is on the phone already. */
    offer: (uri: string) => setTarget(isSaveableImageUri(uri) ? uri : ''),
    save,
    withdraw: () => {
      setTarget('');
      setNotice(null);
    },
  };
}
