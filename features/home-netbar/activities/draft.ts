import { Refusal } from '@/core/errors';

import { holds } from '../holds';
import { type NetbarActivity, formatTime, parseTime } from './records';

/** An activity while it is edited: its times are texts. */
export type ActivityDraft = Omit<NetbarActivity, 'start_at' | 'end_at' | 'phase'> & {
  start_at: string;
  end_at: string;
};

export type SavedStatus = 'draft' | 'published';

export const BLANK_ACTIVITY = Object.freeze<ActivityDraft>({
  id: 0,
  title: '',
  summary: '',
  description: '',
  poster_image: '',
  activity_type: 'offline',
  start_at: '',
  end_at: '',
  location: '',
  status: 'draft',
});

export const draftOf = (activity: NetbarActivity): ActivityDraft => ({
  ...activity,
  start_at: formatTime(activity.start_at),
  end_at: formatTime(activity.end_at),
});

export type FinishedActivity = ReturnType<typeof finishDraft>;

/** The record to save, or a refusal with the first thing to mend. */
export function finishDraft(draft: ActivityDraft, status: SavedStatus) {
  const record = {
    ...draft,
    start_at: parseTime(draft.start_at),
    end_at: parseTime(draft.end_at),
    title: draft.title.trim(),
    summary: draft.summary.trim(),
    description: draft.description.trim(),
    poster_image: draft.poster_image.trim(),
    location: draft.location.trim(),
    status,
  };
  if (record.title.length < 2 || !record.poster_image || record.description.length < 2) {
    throw new Refusal('请填写标题、活动内容并添加宣传图');
  }
  if (record.end_at < record.start_at) throw new Refusal('结束时间不能早于开始时间');
  if (record.activity_type !== 'online' && !record.location) throw new Refusal('线下活动请填写活动地点');
  return record;
}

const { id: _, ...typed } = BLANK_ACTIVITY;

/** Whether a listed activity is what was sent. A new one was sent without an id. */
export const isSentActivity = (listed: NetbarActivity, sent: FinishedActivity) =>
  (!sent.id || sent.id === listed.id) && holds(listed, sent, Object.keys(typed));
