import type { Ground } from '../ground.ts';
import type { Notices } from '../messaging/notices.ts';
import { createPosts } from './posts.ts';
import { foundCircles, writePosts } from './sample/history.ts';
import { topics } from './sample/sketches.ts';
import { createTopCards } from './top-cards.ts';

export function squareState({ people, notices }: Ground & { notices: Notices }) {
  const posts = createPosts();
  const circles = foundCircles(people);
  writePosts({ people, notices, posts, circles });

  const topCards = createTopCards();
  const player = people.named('小满不打野');
  topCards.give(player);
  topCards.give(player);
  return { posts, topics, circles, topCards };
}
