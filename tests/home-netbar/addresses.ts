export const homeNetbar = [
  '/home',
  '/netbar/A1007',
  '/netbar/A1003',
  '/netbar/A1007?recordsMode=winnings',
  '/netbar/records',
];
