import { type Asked, Refusal, fileAddress, text } from '../frame/calls.ts';
import type { Clock } from '../frame/clock.ts';
import type { Venue } from '../home-netbar/venues.ts';
import { REVIEW_TAKES } from './review.ts';

type Profile = Pick<Venue, 'intro' | 'cover' | 'avatar' | 'phone' | 'hours' | 'tags' | 'album'>;

const textsOf = (value: unknown) => (Array.isArray(value) ? value.map(text).filter(Boolean) : []);

/** Of an application too, which leaves hours and album empty. */
export function readProfile(asked: Asked): Profile {
  const profile = {
    intro: text(asked.intro),
    cover: fileAddress(asked.cover_image),
    avatar: fileAddress(asked.avatar),
    phone: text(asked.contact_phone),
    hours: text(asked.business_hours).slice(0, 100),
    tags: [...new Set(textsOf(asked.tags).map((tag) => tag.slice(0, 40)))],
    album: textsOf(asked.album).map(fileAddress),
  };
  if (profile.intro.length > 1000) throw new Refusal('网吧简介最多1000字');
  if (profile.tags.length > 8) throw new Refusal('门店标签最多8个');
  if (profile.album.length > 9) throw new Refusal('门店相册最多9张');
  return profile;
}

/** A changed profile waits here; the venue shows its old one until the review has passed. */
export function createVenueProfiles(clock: Clock) {
  const waiting = new Map<Venue, Profile>();

  return {
    waitingOf: (venue: Venue) => waiting.get(venue) ?? null,

    submit(venue: Venue, profile: Profile) {
      if (!venue.isOpen) throw new Refusal('网吧已停止营业，暂不能修改资料');
      if (waiting.has(venue)) throw new Refusal('资料正在审核中，请等待审核结果');
      waiting.set(venue, profile);
      clock.after(REVIEW_TAKES, () => {
        Object.assign(venue, profile);
        waiting.delete(venue);
      });
    },
  };
}
