import type { Deed } from '../deeds.ts';

// Only what the first view of an address offers: the other deeds of a venue stand behind its tabs and the owner's
// views, which a page opened anew does not show. Their own flows lose the answers.
export const homeNetbar: Deed[] = [
  { name: 'a check-in', path: '/netbar/A1007', press: ['立即签到'], call: '**/netbar/checkin' },
];
