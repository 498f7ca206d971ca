import {
  personalNotificationRoute,
  squadNotificationRoute,
  squadOrderNumber,
  squadSuccessOrderNumber,
} from './notice-routes';

const ids = { signup_id: 9, squad_id: '15', category_id: 3, comp_id: 7 };
const squad = { ...ids, notification_type: 'platform_squad' };
const personal = { ...ids, notification_type: 'personal_registration' };

it('leads each kind of notice to its own registration only', () => {
  const project = { categoryId: '3', tournamentId: '7' };
  expect(squadNotificationRoute(2, squad)?.params).toEqual({ mode: 'team', squadId: '15', ...project });
  expect(personalNotificationRoute(2, personal)?.params).toEqual({ mode: 'personal', signupId: '9', ...project });
  expect(squadNotificationRoute(2, personal)).toBeNull();
  expect(personalNotificationRoute(2, squad)).toBeNull();
  expect(squadNotificationRoute(1, squad)).toBeNull();
});

it.each([{ comp_id: 0 }, { squad_id: '015' }, { squad_id: [15] }, { category_id: 1.5 }, { comp_id: 2 ** 53 }])(
  'leads nowhere with %j',
  (odd) => expect(squadNotificationRoute(2, { ...squad, ...odd })).toBeNull(),
);

const NUMBER = '0020260308201500000001';
const NONE = '编号待同步';

it.each([
  [NUMBER, NUMBER],
  [NUMBER.slice(1), NONE],
  [`${NUMBER}1`, NONE],
  [1e21, NONE],
])('shows the order number %p as %p', (value, shown) => expect(squadOrderNumber(value)).toBe(shown));

it.each([
  [NUMBER, '', null, NUMBER],
  ['88', '500', { id: 88, paid_at: 500, order_no: NUMBER }, NUMBER],
  ['88', '500', { id: 88, paid_at: 501, order_no: NUMBER }, NONE],
  ['89', '500', { id: 88, paid_at: 500, order_no: NUMBER }, NONE],
  [NONE, '', { order_no: NUMBER }, NONE],
])('after a payment, %p at %p with %j reads %p', (orderNo, submittedAt, payment, shown) =>
  expect(squadSuccessOrderNumber(orderNo, submittedAt, payment)).toBe(shown),
);
