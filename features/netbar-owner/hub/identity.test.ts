import { readNetbarEnrollmentStatus } from '@/features/home-netbar/records';

import { ownerIdentityOf } from './identity';

const approved = { application: { status: 'approved' }, owner: { id: '15' }, applicant: { talvo_id: '880021' } };

it.each<[object, number | undefined]>([
  [{}, 15],
  ...['0', '-3', '1.5', 'abc', undefined, 2 ** 53].map((id): [object, undefined] => [{ owner: { id } }, undefined]),
  [{ application: { status: 'pending' } }, undefined],
  [{ application: null }, undefined],
  [{ applicant: { talvo_id: '' } }, undefined],
])('an approved owner with %j runs venue %p', (change, venueId) => {
  expect(ownerIdentityOf(readNetbarEnrollmentStatus({ ...approved, ...change }))?.venueId).toBe(venueId);
});
