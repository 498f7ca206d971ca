// Anybody's profile, and what the signed-in user wants of its owner.
import { accountPost, accountPostReply } from '@/core/api/account-call';
import type { NumberOrText } from '@/core/api/envelope';

type OfUser = { userId: NumberOrText };

export const getHomeUserProfile = ({ userId }: OfUser) =>
  accountPost('/api/index/GetUser', { user_id: userId }, '用户主页加载失败');

/** Follows, or unfollows whoever is followed already. */
export const followHomeUser = async ({ userId }: OfUser) =>
  (await accountPost('/api/user/followUser', { user_id: userId }, '关注失败')) ?? null;

/** The whole reply: its `msg` is shown to the user. */
export const addHomeUserBlacklist = ({ userId, token }: OfUser & { token?: string }) =>
  accountPostReply('/api/user/blacklist/add', { user_id: userId }, '拉黑用户失败', { token });
