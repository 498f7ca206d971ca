import type { Page } from '@playwright/test';

import type { World } from '../service/world.ts';

/** Something that users set going. Each area names its own; shell/lost-answers.flow.ts carries them all out. */
export type Deed = {
  /** What the user does, for the list of tests. */
  name: string;
  /** The ready player unless another phone number is named. */
  as?: string;
  path: string;
  /** The buttons that lead to what the address alone doesn't show, or a function where it takes more. */
  view?: (string | RegExp)[] | ((page: Page, world: World) => Promise<unknown>);
  /** The buttons to press one after the other, the last of which sends; or a function where it takes more. */
  press: (string | RegExp)[] | ((page: Page, device: 'this' | 'other') => Promise<unknown>);
  /** The call that changes something. */
  call: string | RegExp;
  /** Doing it again is nothing to prevent: it undoes the first, or sets the same once more. */
  mayRepeat?: boolean;
  /** Another device of the account can do the like, which must not be taken for what was pressed here. */
  isRivalled?: boolean;
};
