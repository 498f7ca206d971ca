/** In seconds, like all times of the service. */
export const DAY = 86_400;

/** All that happened before anybody came is counted from here, so that a new start shows fresh news. */
const start = Math.floor(Date.now() / 1000);
export const minutesAgo = (minutes: number) => start - minutes * 60;

const MOST_LIKE_ISO = 'sv-SE';

/** As the service writes a time that clients show as it is: 2026-03-01 20:15:00 in Beijing. */
export const timeText = (seconds: number) =>
  new Date(seconds * 1000).toLocaleString(MOST_LIKE_ISO, { timeZone: 'Asia/Shanghai' });

/** The day of that time alone: 2026-03-01. */
export const dayText = (seconds: number) => timeText(seconds).slice(0, 10);
