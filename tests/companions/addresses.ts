export const companions = [
  '/home/categories',
  '/home/detail?id=1&title=王者荣耀',
  '/home/training',
  '/home/training/search',
  '/home/search',
  '/home/user-profile?id=10002&gameId=101',
  '/home/user-profile?id=10001',
  '/home/gift-user?id=10007',
];
