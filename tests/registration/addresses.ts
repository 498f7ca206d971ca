export const registration = [
  '/events/personal-signup?tournamentId=339&categoryId=3391',
  '/events/personal-signup?tournamentId=312&categoryId=3122',
  '/events/registration-detail?mode=personal&signupId=80007',
  '/events/registration-success?mode=personal&signupId=80001&paymentId=80002',
];
