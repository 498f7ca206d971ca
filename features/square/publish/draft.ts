import type { PublishVideoAsset } from '@/core/api/video-upload';
import type { RecordedClip } from '@/ui/media/voice-recording';

import type { SquarePublishRequest, SquareTag, SquareTopItem } from '../records';
import type { PublishImage } from './media/rules';
import { NO_TOOLS, type PublishTools, isBlank, toolFieldsOf } from './tools';

export const PUBLISH_VISIBILITY_OPTIONS = [
  { type: 0, title: '公开可见', description: '帖子动态将在广场展示' },
  { type: 1, title: '仅主页可见', description: '他人只能在你的主页看见' },
  { type: 2, title: '仅自己可见', description: '他人无法查看帖子' },
] as const;

export type Visibility = (typeof PUBLISH_VISIBILITY_OPTIONS)[number]['type'];

type TopicChoice = SquareTag & { checked: boolean };

/** The post that is being written. */
export type Draft = {
  text: string;
  images: PublishImage[];
  clip: RecordedClip | null;
  video: PublishVideoAsset | null;
  /** What the last search found: a topic that it left out has lost its mark. */
  topics: TopicChoice[];
  keyword: string;
  visibility: Visibility;
  tools: PublishTools;
  topItem: SquareTopItem | null;
};

export const EMPTY_DRAFT: Draft = {
  text: '',
  images: [],
  clip: null,
  video: null,
  topics: [],
  keyword: '',
  visibility: 0,
  tools: NO_TOOLS,
  topItem: null,
};

export const hasContent = ({ text, images, clip, video }: Draft) =>
  !isBlank(text) || images.length > 0 || clip !== null || video !== null;

export const markedOf = (topics: TopicChoice[]) => topics.filter(({ checked }) => checked);

export const carryMarks = (before: TopicChoice[], found: SquareTag[]): TopicChoice[] =>
  found.map((topic) => ({ ...topic, checked: markedOf(before).some(({ id }) => id === topic.id) }));

/** Where the service has put the draft's files. */
export type Uploaded = { images: string[]; voc: string; vod: string };

export const buildPublishRequest = (draft: Draft, { images, voc, vod }: Uploaded): SquarePublishRequest => ({
  content: draft.text,
  tags_ids: markedOf(draft.topics)
    .map(({ id }) => id)
    .join(','),
  // The service wants a circle and a place, though none can be chosen.
  cate_id: 0,
  address: '你在哪里',
  lat: '',
  lng: '',
  type: draft.visibility,
  images: images.join(','),
  voc,
  vocscend: draft.clip?.seconds ?? 0,
  vod,
  ...toolFieldsOf(draft.tools),
  ...(draft.topItem?.id ? { daojuid: draft.topItem.id } : null),
});
