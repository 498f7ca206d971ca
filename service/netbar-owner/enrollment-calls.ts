import { Refusal, text } from '../frame/calls.ts';
import { addressOf, venueRecord } from '../home-netbar/records.ts';
import type { Venue } from '../home-netbar/venues.ts';
import { talvoNumber } from '../people/people.ts';
import type { Person } from '../people/person.ts';
import { regionOf } from '../start/regions.ts';
import type { Calls, World } from '../world.ts';
import type { Application } from './enrollments.ts';
import { LETTER } from './letter.ts';
import type { PaperKind } from './papers.ts';
import { readProfile } from './profiles.ts';

const applicationRecord = ({ venue, ...application }: Application) => ({
  status: application.status,
  reject_reason: application.rejectReason ?? '',
  entity_name: application.entity,
  credit_code: application.creditCode,
  license_asset_id: application.license,
  authorization_asset_id: application.authorization,
  venue_name: venue.name,
  ...venue.region,
  address: addressOf(venue),
  address_detail: venue.street,
  contact_phone: venue.phone,
  intro: venue.intro,
  cover_image: venue.cover,
  avatar: venue.avatar,
  tags: venue.tags,
});

export function enrollmentCalls({ open, signedIn }: Calls, { venues, papers, enrollments, venueProfiles }: World) {
  function ownerRecord(venue: Venue) {
    const waiting = venueProfiles.waitingOf(venue);
    return {
      ...venueRecord(venue),
      profile_status: waiting ? 'pending' : 'approved',
      profile_reject_reason: '',
      ...(waiting && {
        pending_intro: waiting.intro,
        pending_cover_image: waiting.cover,
        pending_avatar: waiting.avatar,
        pending_contact_phone: waiting.phone,
        pending_business_hours: waiting.hours,
        pending_tags: waiting.tags,
        pending_album: waiting.album,
      }),
    };
  }

  function ownPaper(me: Person, id: unknown, kind: PaperKind) {
    const paper = papers.of(me, id);
    if (paper?.kind !== kind) throw new Refusal('请上传本人的营业执照和负责人授权书');
    return paper.id;
  }

  signedIn.get('/api/v4/netbar/status', (_, me) => {
    const own = venues.runBy(me);
    const application = enrollments.applications.get(me);
    const verified = me.settings.is_renzheng === 1;
    return {
      applicant: { talvo_id: talvoNumber(me), masked_name: verified ? `${me.initial}**` : '', verified },
      application: application ? applicationRecord(application) : null,
      ...(own && { owner: ownerRecord(own) }),
    };
  });

  signedIn.get('/api/v4/netbar/owner', (_, me) => ownerRecord(venues.own(me)));

  signedIn.post('/api/v4/netbar/apply', (asked, me) => {
    const { intro, cover, avatar, phone, tags } = readProfile(asked);
    const region = regionOf(asked);
    const entity = text(asked.entity_name);
    const creditCode = text(asked.credit_code);
    const name = text(asked.venue_name);
    const street = text(asked.address_detail).slice(0, 255);
    const needed = [entity, name, street, phone, intro, cover, avatar];
    if (!region || needed.includes('')) throw new Refusal('申请资料不完整，请补全后提交');
    if (!/^[0-9A-Z]{18}$/.test(creditCode)) throw new Refusal('统一社会信用代码不正确');
    enrollments.apply(me, {
      entity,
      creditCode,
      venue: { name, region, street, phone, intro, cover, avatar, tags },
      license: ownPaper(me, asked.license_asset_id, 'license'),
      authorization: ownPaper(me, asked.authorization_asset_id, 'authorization'),
    });
  });

  signedIn.post('/api/v1/netbar/upload', async ({ kind, file }, me) => {
    if (kind !== 'license' && kind !== 'authorization') throw new Refusal('材料类型不正确');
    if (!(file instanceof File)) throw new Refusal('请选择资质材料');
    return { id: papers.keep(me, kind, new Uint8Array(await file.arrayBuffer())), kind };
  });

  signedIn.get('/api/v1/netbar/material', ({ id }, me) => {
    const paper = papers.of(me, id);
    if (!paper) throw new Refusal('材料不存在或无权查看');
    const headers = { 'Content-Type': paper.type, 'Cache-Control': 'no-store', 'X-Content-Type-Options': 'nosniff' };
    return new Response(paper.bytes, { headers });
  });

  open.get(
    '/netbar-authorization.html',
    () => new Response(LETTER, { headers: { 'Content-Type': 'text/html; charset=utf-8' } }),
  );
}
