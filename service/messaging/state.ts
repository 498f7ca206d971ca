import type { Ground } from '../ground.ts';
import { createChats } from './conversations.ts';
import { createGroups } from './groups.ts';
import { createNotices } from './notices.ts';
import { remindAll, talk } from './sample/history.ts';

export function messagingState(ground: Ground) {
  const chats = createChats(ground);
  const groups = createGroups(ground);
  const notices = createNotices(ground);
  talk(ground.people, chats, groups);
  remindAll(ground.people, notices);
  return { chats, groups, notices };
}
