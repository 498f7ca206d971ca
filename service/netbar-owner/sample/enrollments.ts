import type { Ground } from '../../ground.ts';
import { BLUE_WHALE, CLOSED } from '../../home-netbar/sample/venues.ts';
import type { Venues } from '../../home-netbar/venues.ts';
import type { Person } from '../../people/person.ts';
import type { Enrollments, VenueSketch } from '../enrollments.ts';
import type { Papers } from '../papers.ts';
import { drawPaper } from './paper.ts';

export const NEWCOMER = '13900001003';
export const CLOSED_OWNER = '13900001006';

/** Printed at the start, beside the ready accounts. */
export const ownerAccounts = [
  { role: '已实名，可申请网吧入驻', mobile: NEWCOMER },
  { role: '已停业网吧的负责人', mobile: CLOSED_OWNER },
];

const LICENSE = drawPaper('license');
const AUTHORIZATION = drawPaper('authorization');

const rejectedVenue = (): VenueSketch => ({
  name: '云川电竞小馆',
  region: {
    province_code: '510000',
    province_name: '四川省',
    city_code: '510100',
    city_name: '成都市',
    district_code: '510107',
    district_name: '武侯区',
  },
  street: '一环路南二段16号2楼',
  phone: '028-85550160',
  intro: '四十台机位的小店，有两间五人包间，店主常驻陪练。',
  cover: '/pictures/cover/8.svg',
  avatar: '/pictures/photo/77.svg',
  tags: ['独立包间', '组队开黑'],
});

type Setting = Ground & { venues: Venues; papers: Papers; enrollments: Enrollments };

export function enrollOwners({ people, venues, papers, enrollments: { applications } }: Setting) {
  const particulars = (person: Person, venue: VenueSketch) => ({
    entity: `${venue.region.city_name}${venue.name}有限公司`,
    creditCode: `91${venue.region.city_code}MA4K${person.id}X`,
    venue,
    license: papers.keep(person, 'license', LICENSE),
    authorization: papers.keep(person, 'authorization', AUTHORIZATION),
  });

  people.byMobile(CLOSED_OWNER)!.netbarNo = venues.find(CLOSED).no;
  for (const venue of [venues.find(BLUE_WHALE), venues.find(CLOSED)]) {
    const owner = venues.ownerOf(venue)!;
    applications.set(owner, { ...particulars(owner, { ...venue }), status: 'approved' });
  }

  const companion = people.named('云川');
  applications.set(companion, {
    ...particulars(companion, rejectedVenue()),
    status: 'rejected',
    rejectReason: '授权书上的主体签章不清晰，请重新拍摄后提交。',
  });
}
