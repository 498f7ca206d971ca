import { type Deeds, createDeeds } from '@/core/deeds';
import { reminderOf } from '@/core/reminder';

import { toastEnd } from './use-deeds';

/**
 * One for each subject, such as a game or an order: a screen that is opened for it again finds its deed running. What
 * costs something names a reminder, so that a doubt outlives the app.
 */
export function createDeedsOf<Name extends string>(reminder?: string) {
  const bySubject = new Map<string, Deeds<Name>>();
  return (id: string): Deeds<Name> => {
    const known = bySubject.get(id);
    if (known) return known;
    const openReminder = reminder === undefined ? undefined : reminderOf(`${reminder}_${id}`);
    const deeds = createDeeds<Name>(toastEnd, { openReminder });
    bySubject.set(id, deeds);
    return deeds;
  };
}
