import { COMPANION, TEENAGER } from '../accounts.ts';

export const registration = [
  '/events/personal-signup?tournamentId=339&categoryId=3391',
  '/events/personal-signup?tournamentId=312&categoryId=3122',
  '/events/squad-signup',
  '/events/squad-signup?tournamentId=306&categoryId=3061',
  { path: '/events/squad-signup?tournamentId=314', as: COMPANION },
  '/events/registration-detail?mode=personal&signupId=80007',
  '/events/registration-success?mode=personal&signupId=80001&paymentId=80002',
  '/events/registration-detail?squadId=80017&categoryId=3061&tournamentId=306',
  '/events/registration-detail?mode=other&amount=30',
  '/events/registration-success?squadId=80011&categoryId=3141&tournamentId=314',
  '/events/registration-success?mode=other',
  '/events/signup-rules?tournamentId=302&categoryId=3021',
  '/events/signup?comp_id=302&category_id=3024',
  '/events/my',
  { path: '/events/my', as: TEENAGER },
  '/events/my/registered',
  '/events/my/platform-squads',
  '/events/my/game-record?music_id=1',
];
