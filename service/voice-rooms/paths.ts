import { type Asked, whole } from '../frame/calls.ts';

export const ROOM = '/api/v2/realtime/room';

export const pageSize = ({ limit }: Asked) => Math.min(Math.max(whole(limit, 10), 1), 100);
