import { useState } from 'react';

import { type Store, createStore } from '@/core/store';

import { EMPTY_NETBAR_PRIZE, type NetbarPrizeForm, netbarPrizeForm } from './draft';
import type { NetbarPrizeVersion } from './pool';

/** What the owner is about to do with a version: edit its prizes, or submit it. */
export function usePoolEditing() {
  /** A store of its own, so that a key press draws only the editor. */
  const [forms, setForms] = useState<Store<NetbarPrizeForm[]> | null>(null);
  const [chosen, choose] = useState<NetbarPrizeVersion | null>(null);
  return {
    forms,
    chosen,
    choose,
    close: () => setForms(null),
    edit: (version?: NetbarPrizeVersion) => {
      setForms(createStore(version ? version.prizes.map(netbarPrizeForm) : [{ ...EMPTY_NETBAR_PRIZE }]));
      choose(null);
    },
  };
}

export type PoolEditing = ReturnType<typeof usePoolEditing>;
