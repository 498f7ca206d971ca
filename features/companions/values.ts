import { asRecord } from '@/core/api/readers';

/** 0 and false are values too. */
export const hasValue = (value: unknown): boolean => value !== null && value !== undefined && value !== '';

export const getText = (value: unknown): string => (hasValue(value) ? String(value).trim() : '');

export function isFollowed(user: unknown): boolean {
  const follows = asRecord(user)?.is_follow;
  return follows === true || follows === 1 || follows === '1';
}

export const getFollowLabel = (user: unknown): string => (isFollowed(user) ? '已关注' : '关注');
