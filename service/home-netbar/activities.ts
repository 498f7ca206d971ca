import { type Asked, Refusal, fileAddress, text, whole } from '../frame/calls.ts';

export type Activity = ReturnType<typeof readActivity> & { id: number; venue_id: number };

/** What an owner sent, held to the editor's own rules. */
export function readActivity(asked: Asked) {
  const activity = {
    title: text(asked.title).slice(0, 80),
    summary: text(asked.summary).slice(0, 240),
    description: text(asked.description).slice(0, 5000),
    poster_image: fileAddress(asked.poster_image),
    activity_type: asked.activity_type === 'online' ? 'online' : 'offline',
    start_at: whole(asked.start_at),
    end_at: whole(asked.end_at),
    location: text(asked.location).slice(0, 240),
    status: asked.status === 'published' ? 'published' : 'draft',
  };
  const { title, description, poster_image, activity_type, start_at, end_at, location } = activity;
  if (title.length < 2 || description.length < 2 || !poster_image) throw new Refusal('活动内容不完整');
  if (start_at <= 0 || end_at < start_at) throw new Refusal('活动时间无效');
  if (activity_type === 'offline' && !location) throw new Refusal('线下活动请填写活动地点');
  return activity;
}

export function phaseOf({ start_at, end_at }: Activity, now: number) {
  if (now < start_at) return 'upcoming';
  return now <= end_at ? 'ongoing' : 'ended';
}
