import { Refusal, page, text, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { PAGE_SIZE, type Post, likesOf } from './posts.ts';
import { listRecord, topicRow } from './records.ts';

type Tab = (newestFirst: Post[], me: Person | null) => Post[];

const most =
  (count: (post: Post) => number): Tab =>
  (posts) =>
    posts.toSorted((one, other) => count(other) - count(one));

const newest = most((post) => Number(post.isPinned));

/** By `hot_type`. */
const tabs: Record<number, Tab> = {
  1: (posts, me) => posts.filter(({ author }) => me?.follows.has(author.id)),
  2: (posts) => posts.filter((post) => post.isRecommended),
  5: most((post) => post.comments.length),
  6: most(likesOf),
  7: most((post) => post.views),
};

export function listCalls({ open }: Calls, { posts, topics }: World) {
  open.post('/api/index/getGoodslist', (asked, me) => {
    const shown = posts.shownTo(me);
    const chosen = text(asked.tags_id)
      ? shown.filter((post) => post.topics.some(({ id }) => id === whole(asked.tags_id)))
      : (tabs[whole(asked.hot_type)] ?? newest)(shown, me);
    const { data, ...counts } = page(chosen, asked, PAGE_SIZE);
    return { ...counts, data: data.map((post) => listRecord(post, me)) };
  });

  open.post('/api/four/tagslist', ({ tagskeys }) =>
    topics.filter(({ title }) => title.toLowerCase().includes(text(tagskeys).toLowerCase())).map(topicRow),
  );

  open.post('/api/Category/Gettags', ({ id }) => {
    const topic = topics.find((candidate) => candidate.id === whole(id));
    if (!topic) throw new Refusal('话题不存在');
    return { ...topicRow(topic), jianjie: topic.about };
  });
}
