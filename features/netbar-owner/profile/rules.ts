import { Refusal } from '@/core/errors';
import { holds } from '@/features/home-netbar/holds';
import type { NetbarOwnerVenue } from '@/features/home-netbar/records';

import { NETBAR_PROFILE_LIMITS, normalizeNetbarTags } from '../venue-profile';

export const ALBUM_SIZE = 9;

export type NetbarProfileSubmission = Pick<
  NetbarOwnerVenue,
  'intro' | 'cover_image' | 'avatar' | 'contact_phone' | 'business_hours' | 'tags' | 'album'
>;

/** What was sent in last, while that is under review or was rejected; else what is published. */
export function profileFormOf(owner: NetbarOwnerVenue): NetbarProfileSubmission {
  const sent: Partial<NetbarOwnerVenue> = ['pending', 'rejected'].includes(owner.profile_status) ? owner : {};
  return {
    intro: sent.pending_intro ?? owner.intro,
    cover_image: sent.pending_cover_image ?? owner.cover_image,
    avatar: sent.pending_avatar ?? owner.avatar,
    contact_phone: sent.pending_contact_phone ?? owner.contact_phone,
    business_hours: sent.pending_business_hours ?? owner.business_hours,
    tags: sent.pending_tags ?? owner.tags,
    album: sent.pending_album ?? owner.album,
  };
}

/** Whether what is under review is the profile that was sent. */
export const isSentProfile = (owner: NetbarOwnerVenue | null, sent: NetbarProfileSubmission) =>
  owner?.profile_status === 'pending' && holds(profileFormOf(owner), sent);

/** The form as it is sent; throws the first refusal. */
export function finishProfile(form: NetbarProfileSubmission): NetbarProfileSubmission {
  const tags = normalizeNetbarTags(form.tags);
  if (form.intro.length > NETBAR_PROFILE_LIMITS.introLength) throw new Refusal('网吧简介最多1000字');
  if (form.contact_phone && !/^[0-9+() -]{5,40}$/.test(form.contact_phone.trim())) {
    throw new Refusal('请填写5至40位联系电话，可包含数字、空格、+、括号和横线');
  }
  return {
    intro: form.intro.trim(),
    cover_image: form.cover_image.trim(),
    avatar: form.avatar.trim(),
    contact_phone: form.contact_phone.trim(),
    business_hours: form.business_hours.trim(),
    tags,
    album: form.album,
  };
}
