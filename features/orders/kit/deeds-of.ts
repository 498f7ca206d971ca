import { type Deeds, createDeeds } from '@/core/deeds';
import { toastEnd } from '@/ui/page/use-deeds';

/** One for each subject, such as a game or an order: a screen that is opened for it again finds its deed running. */
export function createDeedsOf<Name extends string>(tellUnseen = toastEnd) {
  const bySubject = new Map<string, Deeds<Name>>();
  return (id: string): Deeds<Name> => {
    const deeds = bySubject.get(id) ?? createDeeds<Name>(tellUnseen);
    bySubject.set(id, deeds);
    return deeds;
  };
}
