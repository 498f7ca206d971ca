// Where each screen shows real sample data. A browser and a phone both open all of it.
import { globSync } from 'node:fs';

import { PLAYER } from './accounts.ts';
import { companions } from './companions/addresses.ts';
import { homeNetbar } from './home-netbar/addresses.ts';
import { mall } from './mall/addresses.ts';
import { me } from './me/addresses.ts';
import { messaging } from './messaging/addresses.ts';
import { netbarOwner } from './netbar-owner/addresses.ts';
import { orders } from './orders/addresses.ts';
import { registration } from './registration/addresses.ts';
import { shell } from './shell/addresses.ts';
import { square } from './square/addresses.ts';
import { teams } from './teams/addresses.ts';
import { tournaments } from './tournaments/addresses.ts';
import { voiceRooms } from './voice-rooms/addresses.ts';
import { wallet } from './wallet/addresses.ts';

/** A path with its query, opened by the ready player unless `as` names another phone number. */
export type Address = string | { path: string; as: string };

/** Keyed by the areas' folder names, in alphabetical order. */
const named: Record<string, Address[]> = {
  companions,
  'home-netbar': homeNetbar,
  mall,
  me,
  messaging,
  'netbar-owner': netbarOwner,
  orders,
  registration,
  shell,
  square,
  teams,
  tournaments,
  'voice-rooms': voiceRooms,
  wallet,
};

const routes = globSync('app/**/*.tsx')
  .filter((file) => !/_layout|\+not-found/.test(file))
  .map((file) => file.replace(/^app|\/index\.tsx$|\.tsx$|\/\([^/]+\)/g, '') || '/')
  .sort();

const PARAMETER = /\[\w+\]/g;

function routeOf(address: string): string {
  const path = address.split('?')[0]!;
  const route = routes.includes(path)
    ? path
    : routes.find((pattern) => new RegExp(`^${pattern.replace(PARAMETER, '[^/]+')}$`).test(path));
  if (!route) throw new Error(`No screen lies at ${address}`);
  return route;
}

const spelledOut = (address: Address) => (typeof address === 'string' ? { path: address, as: PLAYER } : address);
const covered = Object.values(named).flatMap((own) => own.map((address) => routeOf(spelledOut(address).path)));
const unnamed = routes.filter((route) => !covered.includes(route)).map((route) => route.replace(PARAMETER, '9'));

/** `npm test -- AREA` runs the tests over all areas for that one only. */
const chosenAreas = process.env.TEST_AREAS?.split(',');
export const isChosen = (area: string) => chosenAreas?.includes(area) ?? true;

/** Every route at least once: those that no area names are opened bare. */
export const addressesByArea = Object.entries({ ...named, unnamed })
  .filter(([area, own]) => own.length > 0 && isChosen(area))
  .map(([area, own]) => ({ area, addresses: own.map(spelledOut) }));
