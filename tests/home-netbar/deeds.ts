import type { Deed } from '../deeds.ts';

// Not here: a draw and a companion's binding, whose own flows lose their answers too.
export const homeNetbar: Deed[] = [
  { name: 'a check-in', path: '/netbar/A1007', press: ['立即签到'], call: '**/netbar/checkin' },
];
