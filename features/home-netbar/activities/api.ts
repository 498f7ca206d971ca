import { type Fields, listOf, recordOf } from '@/core/api/readers';

import { NETBAR_ACTIVITY_API_ROOT, requestNetbar } from '../request';
import { readNetbarActivity } from './records';

const readList = recordOf({ items: listOf(readNetbarActivity) });

const list = (path: string, query: Fields) =>
  requestNetbar(path, 'GET', query, NETBAR_ACTIVITY_API_ROOT).then(readList);
const post = (path: string, body: Fields) => requestNetbar(path, 'POST', body, NETBAR_ACTIVITY_API_ROOT);

export const getNetbarActivities = (venue_id: number, page = 1) => list('activity', { venue_id, page });

/** An empty status asks for all. */
export const getNetbarOwnerActivities = (status = '') => list('owner/activities', { status });

export const saveNetbarActivity = (record: Fields) => post('owner/activity/save', record);

export const setNetbarActivityStatus = (id: number, status: 'published' | 'hidden') =>
  post('owner/activity/status', { id, status });
