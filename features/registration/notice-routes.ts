import type { Fields, Unread } from '@/core/api/readers';

import { isOrderNumber, positiveId } from './checks';

const DETAIL_PATH = '/events/registration-detail';
const SYSTEM_NOTICES = 2;
export const NO_ORDER_NUMBER = '编号待同步';

/** The project that a system notice of this kind is about. */
function projectOf(listType: number, notice: Fields, kind: string) {
  if (listType !== SYSTEM_NOTICES || notice.notification_type !== kind) return null;
  const categoryId = positiveId(notice.category_id);
  const tournamentId = positiveId(notice.comp_id);
  return categoryId && tournamentId ? { categoryId, tournamentId } : null;
}

export function personalNotificationRoute(listType: number, notice: Fields) {
  const project = projectOf(listType, notice, 'personal_registration');
  const signupId = positiveId(notice.signup_id);
  if (!project || !signupId) return null;
  return { pathname: DETAIL_PATH, params: { mode: 'personal', signupId, ...project } } as const;
}

export function squadNotificationRoute(listType: number, notice: Fields) {
  const project = projectOf(listType, notice, 'platform_squad');
  const squadId = positiveId(notice.squad_id);
  if (!project || !squadId) return null;
  return { pathname: DETAIL_PATH, params: { mode: 'team', squadId, ...project } } as const;
}

export const squadOrderNumber = (value: unknown): string => (isOrderNumber(value) ? value : NO_ORDER_NUMBER);

const isSameId = (one: unknown, other: unknown) => positiveId(one) !== null && positiveId(one) === positiveId(other);

type Payment = Unread<'id' | 'paid_at' | 'order_no'>;

/** The route may carry a payment's id in place of the number: then only that very payment tells it. */
export function squadSuccessOrderNumber(orderNo: unknown, submittedAt: unknown, payment?: Payment | null): string {
  if (isOrderNumber(orderNo)) return orderNo;
  const isThatPayment = isSameId(orderNo, payment?.id) && isSameId(submittedAt, payment?.paid_at);
  return isThatPayment ? squadOrderNumber(payment?.order_no) : NO_ORDER_NUMBER;
}
