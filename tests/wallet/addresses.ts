export const wallet = [
  // One line a screen.
  '/home/recharge',
  '/home/diamond-detail',
  '/me/coupons',
  '/me/checkin',
  '/me/lottery',
  '/me/invite-rewards',
  { path: '/me/invite-recharge-rewards', as: '13800000002' },
  { path: '/me/withdraw', as: '13800000002' },
];
