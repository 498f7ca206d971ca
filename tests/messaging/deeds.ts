import type { Deed } from '../deeds.ts';

// Not here: a gift and a new group, whose own flows lose their answers too, and a report, which no screen ever shows.
export const messaging: Deed[] = [
  {
    name: 'asking to join a group',
    path: '/messages/group-info?group_id=6002',
    press: ['申请加入'],
    call: '**/group/join',
  },
  {
    name: 'letting somebody into a group',
    path: '/messages/group-manage?group_id=6001',
    press: ['同意'],
    call: '**/group/member-review',
    // The next press is for the next in the list.
    mayRepeat: true,
  },
  {
    name: 'marking all chats read',
    path: '/messages',
    press: ['标记当前分类已读', '确认已读'],
    call: '**/chat/read-all',
    mayRepeat: true,
  },
];
