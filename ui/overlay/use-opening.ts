import { useState } from 'react';

/** What a dialog is handed for one opening. It stays mounted after the closing, to fade out. */
export type Opening<Subject> = { subject: Subject; visible: boolean; onClose: () => void };

/** For a dialog that begins afresh each time: under its new `key` nothing that an earlier opening began reaches it. */
export function useOpening<Subject>() {
  const [latest, setLatest] = useState<{ key: number; subject: Subject; visible: boolean }>();
  const onClose = () => setLatest((now) => (now && now.key === latest?.key ? { ...now, visible: false } : now));
  return {
    key: latest?.key,
    opening: latest && { subject: latest.subject, visible: latest.visible, onClose },
    open: (subject: Subject) =>
      setLatest((now) => (now?.visible ? now : { key: (now?.key ?? 0) + 1, subject, visible: true })),
  };
}
