import { minutesAgo } from '../../frame/times.ts';

const HOUR = 3600;
const DAY = 24 * HOUR;
const BEIJING = 8 * HOUR;

export const startedAt = minutesAgo(0);
const midnight = Math.floor((startedAt + BEIJING) / DAY) * DAY - BEIJING;

/** Sunday is 0. */
export const weekday = new Date((startedAt + BEIJING) * 1000).getUTCDay();

/** In Beijing, so many days from the one on which the service started. */
export const dayTime = (days: number, hour: number) => midnight + days * DAY + hour * HOUR;

/** So many hours from the last full half-hour. */
export const hoursFromNow = (hours: number) => Math.floor(startedAt / (HOUR / 2)) * (HOUR / 2) + hours * HOUR;
