export const messaging = [
  '/messages',
  ...[0, 1, 2, 3].map((type) => `/messages/detail?type=${type}`),
  '/messages/chat?toid=10002',
  '/messages/chat?toid=1&service=1',
  '/messages/group-chat?group_id=6001',
  '/messages/group-create',
  '/messages/group-discover',
  '/messages/group-info?group_id=6001',
  '/messages/group-manage?group_id=6001',
];
