/*
 * Pins down which values fill the profile form and what finishProfile refuses, trims or leaves
 * out. The partial owners go through the real reader first, so the form is built from a record as
 * the app would read it.
 */
import { readNetbarOwnerVenue } from '@/features/home-netbar/records';

import { finishProfile, profileFormOf } from './rules';

const formOf = (owner: object) => profileFormOf(readNetbarOwnerVenue(owner));

// An empty text or list that was sent wins over the published one, while null falls back to it.
// That is why the first two rows keep the published business hours.
it.each([
  ['pending', { intro: '', tags: [], business_hours: '全天' }],
  ['rejected', { intro: '', tags: [], business_hours: '全天' }],
  ['approved', { intro: '老店', tags: ['包间'], business_hours: '全天' }],
])('fills the form of a profile that is %s', (profile_status, form) => {
  const published = { intro: '老店', tags: ['包间'], business_hours: '全天' };
  const sent = { pending_intro: '', pending_tags: [], pending_business_hours: null };
  expect(formOf({ profile_status, ...published, ...sent })).toMatchObject(form);
});

// The last two rows also have a phone that is too short, so they prove that the intro and the tags
// are refused before the phone. 1001 characters is one over the limit.
it.each([
  [{ contact_phone: '   ' }, '请填写5至40位联系电话'],
  [{ contact_phone: '1234' }, '请填写5至40位联系电话'],
  [{ contact_phone: '12345a' }, '请填写5至40位联系电话'],
  [{ contact_phone: '1', intro: '字'.repeat(1001) }, '网吧简介最多1000字'],
  [{ contact_phone: '1', tags: [...'123456789'] }, '门店标签最多8个'],
])('refuses profile %#', (owner, text) => expect(() => finishProfile(formOf(owner))).toThrow(text));

it('sends trimmed texts and each tag once; no phone is fine', () => {
  const form = formOf({ contact_phone: ' +86 (27) 123-4 ', tags: ['包间', ' 包间'], intro: '字'.repeat(1000) });
  expect(finishProfile(form)).toMatchObject({ contact_phone: '+86 (27) 123-4', tags: ['包间'] });
  expect(finishProfile(formOf({})).contact_phone).toBe('');
});
