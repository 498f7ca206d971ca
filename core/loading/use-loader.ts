import { useEffect, useState } from 'react';

import { useStore } from '@/core/store';

import { type Load, type LoadAccount, type Loader, createLoader } from './loader';

/** One for each record or list of a screen; what runs ends with the screen. */
export function useLoader<T>(account?: LoadAccount): [Load<T>, Loader<T>] {
  const [loader] = useState(() => createLoader<T>(account));
  useEffect(() => () => loader.stop(), [loader]);
  return [useStore(loader), loader];
}
