export const wallet = [
  // One line a screen.
  '/home/recharge',
  '/home/diamond-detail',
  '/me/coupons',
  '/me/checkin',
  '/me/lottery',
];
