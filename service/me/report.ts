import type { Person } from '../people/person.ts';

export type Attachment = { url: string; type: 'image' | 'video' };

export type Report = {
  id: number;
  author: Person;
  content: string;
  attachments: Attachment[];
  sentAt: number;
  /** Told only once the report has been handled. */
  reply: string;
};
