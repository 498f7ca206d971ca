import { Refusal } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { Packet } from './packets.ts';

export type Topic = { id: number; title: string; color: string; about: string };

/** One with a price keeps its posts for those who have paid it. */
export type Circle = {
  id: number;
  name: string;
  about: string;
  image: string;
  price: number;
  owner: Person;
  members: Set<Person>;
};

export type Comment = {
  id: number;
  author: Person;
  content: string;
  at: number;
  /** The comment that a reply hangs under, and the name of whom it answers. */
  parent?: Comment;
  toName: string;
  isPinned: boolean;
  likers: Set<Person>;
};

export type Poll = { title: string; options: { body: string; votes: number }[]; voters: Set<Person> };

export const PAGE_SIZE = 10;

export const Visibility = { everybody: 0, ownPage: 1, author: 2 } as const;

export type Post = {
  id: number;
  author: Person;
  /** As it was typed. */
  content: string;
  at: number;
  visibility: number;
  topics: Topic[];
  images: string[];
  voice?: { url: string; seconds: number };
  video?: { url: string; cover: string };
  place?: { address: string; lat: number };
  links: { webbody?: string; linkbody?: string; cloudbody?: string; cloudbodypass?: string };
  poll?: Poll;
  packet?: Packet;
  circle?: Circle;
  price: number;
  buyers: Set<Person>;
  isPinned: boolean;
  isRecommended: boolean;
  views: number;
  /** The latest last. */
  likers: Set<Person>;
  /** Of people whom the service doesn't know by name. */
  otherLikes: number;
  /** With their replies, the newest first. */
  comments: Comment[];
  hiddenFrom: Set<Person>;
};

type Fresh<Whole, Needed extends keyof Whole> = Pick<Whole, Needed> & Partial<Omit<Whole, 'id'>>;
export type NewPost = Fresh<Post, 'author' | 'content' | 'at'>;

export const likesOf = (post: Post) => post.likers.size + post.otherLikes;
export const hasBought = (post: Post, person: Person | null) =>
  person !== null && (person === post.author || post.buyers.has(person));
export const isInCircle = ({ circle, author }: Post, person: Person) =>
  !circle?.price || person === author || circle.members.has(person);
export const mayRead = (post: Post, person: Person) =>
  isInCircle(post, person) && (!post.price || hasBought(post, person));

/** As a notice to its author names it. */
export const noticePost = ({ id, images }: Post) => ({ id, image: images[0] ?? '' });

/** Whether it was switched on. */
export const toggle = (likers: Set<Person>, person: Person) => !likers.delete(person) && Boolean(likers.add(person));

export type Posts = ReturnType<typeof createPosts>;

export function createPosts() {
  const all: Post[] = [];
  let lastId = 500;
  let lastCommentId = 0;

  const find = (id: number, person: Person) =>
    all.find((post) => post.id === id && (post.visibility !== Visibility.author || post.author === person));

  return {
    all,
    find,

    need: (id: number, person: Person) => {
      const post = find(id, person);
      if (!post) throw new Refusal('帖子不存在或已删除');
      return post;
    },

    /** What lists may show to somebody, the newest first. No other way leads authors to what they hide from others. */
    shownTo: (person: Person | null) =>
      all
        .filter(({ visibility, author }) => visibility === Visibility.everybody || author === person)
        .filter((post) => !person || !(post.hiddenFrom.has(person) || person.blocked.has(post.author.id)))
        .sort((one, other) => other.at - one.at || other.id - one.id),

    add: (fresh: NewPost) => {
      lastId += 1;
      const post: Post = {
        id: lastId,
        visibility: Visibility.everybody,
        topics: [],
        images: [],
        links: {},
        price: 0,
        buyers: new Set(),
        isPinned: false,
        isRecommended: false,
        views: 0,
        likers: new Set(),
        otherLikes: 0,
        comments: [],
        hiddenFrom: new Set(),
        ...fresh,
      };
      all.push(post);
      return post;
    },

    comment: (post: Post, fresh: Fresh<Comment, 'author' | 'content' | 'at'>) => {
      lastCommentId += 1;
      const comment: Comment = { id: lastCommentId, toName: '', isPinned: false, likers: new Set(), ...fresh };
      post.comments.unshift(comment);
      return comment;
    },
  };
}
