// What users set going, area by area. One flow carries each out with its answer lost; see shell/lost-answers.flow.ts.
import type { Page } from '@playwright/test';

import { companions } from './companions/deeds.ts';
import { homeNetbar } from './home-netbar/deeds.ts';
import { mall } from './mall/deeds.ts';
import { messaging } from './messaging/deeds.ts';
import { netbarOwner } from './netbar-owner/deeds.ts';
import { orders } from './orders/deeds.ts';
import { registration } from './registration/deeds.ts';
import { voiceRooms } from './voice-rooms/deeds.ts';
import { wallet } from './wallet/deeds.ts';

export type Deed = {
  /** What the user does, for the list of tests. */
  name: string;
  /** The ready player unless another phone number is named. */
  as?: string;
  path: string;
  /** The buttons that lead to what the address alone doesn't show. */
  view?: (string | RegExp)[];
  /** The buttons to press one after the other, the last of which sends; or a function where it takes more. */
  press: (string | RegExp)[] | ((page: Page) => Promise<unknown>);
  /** The call that changes something. */
  call: string | RegExp;
  /** Doing it again is nothing to prevent: it undoes the first, or sets the same once more. */
  mayRepeat?: boolean;
};

/** Keyed by the areas' folder names. */
export const deedsByArea: Record<string, Deed[]> = {
  companions,
  'home-netbar': homeNetbar,
  mall,
  messaging,
  'netbar-owner': netbarOwner,
  orders,
  registration,
  'voice-rooms': voiceRooms,
  wallet,
};
