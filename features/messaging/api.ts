import { type AccountCallOptions, accountPost, accountPostReply } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { type NumberOrText, isObject } from '@/core/api/envelope';
import { requirePage } from '@/core/api/lists';
import { type Fields, asFlag, asNumber, asNumberOrNull } from '@/core/api/readers';
import { uploadUserAudio, uploadUserImage } from '@/core/api/upload';
import type { UploadSource } from '@/core/api/upload-source';
import { type ChatMessageBody, REALTIME, chatPath, wholeSeconds } from '@/core/realtime/chat-messages';

export { saveChatMessage } from '@/core/realtime/chat-messages';

type Account = { token?: string };
type Page = Account & { page?: number };
type Chat = Account & { toid: NumberOrText; service?: boolean };

type Call = [path: string, body: object, failed: string, options: AccountCallOptions];

// Rows and records are handed on as the service sent them; each screen reads what it shows.
const askList = async (...call: Call) => requirePage(await accountPost(...call), call[2]).data;

async function askObject(...call: Call): Promise<Fields> {
  const data = await accountPost(...call);
  if (!isObject(data)) throw new ApiError(call[2]);
  return data;
}

/** Without its total a page would pass for the last one. */
async function askCountedList(noTotal: string, ...call: Call) {
  const page = requirePage(await accountPost(...call), call[2]);
  const total = Number.parseFloat(String(page.total));
  if (!Number.isFinite(total)) throw new ApiError(noTotal);
  return { list: page.data, total };
}

/** The service sends the newest first, a timeline shows it last. */
async function askHistory(noTotal: string, ...call: Call) {
  const { list, total } = await askCountedList(noTotal, ...call);
  return { list: list.reverse(), total };
}

/** True where the service has nothing to tell but its success. */
const change = async (...call: Call): Promise<unknown> => (await accountPost(...call)) ?? true;

export const getSystemMessages = ({ page = 1, token }: Page = {}) =>
  askList('/api/user/getMessageList', { page }, '官方消息加载失败', { token });

export const getCommentMessages = ({ page = 1, token }: Page = {}) =>
  askList('/api/user/commentMeList', { page }, '评论消息加载失败', { token });

export const getLikedMessages = ({ page = 1, token }: Page = {}) =>
  askList('/api/user/likeMeList', { page }, '获赞消息加载失败', { token });

export function getFollowerMessages({ page = 1, token }: Page = {}) {
  const query = { user_id: 0, page };
  return askList('/api/index/fansList', query, '关注我的加载失败', { query, token });
}

export const getGroupConversations = ({ token }: Account = {}) =>
  askList(`${REALTIME}/group/conversations`, {}, '群聊消息加载失败', { token });

export const markAllMessagesRead = ({ token }: Account = {}) =>
  change(`${REALTIME}/chat/read-all`, {}, '清空未读消息失败', { token });

export const deleteChatLog = ({ id, status = 1, token }: Account & { id: NumberOrText; status?: number }) =>
  change(`${REALTIME}/chat/conversations/operation`, { id, status }, '聊天操作失败', { token });

/** The whole reply: its message is shown. */
export const reportChatUser = ({ goods_id, content, token }: Account & { goods_id: NumberOrText; content: string }) =>
  accountPostReply('/api/user/addReport', { goods_id, type: 1, content }, '举报失败', { token });

export const getChatPeerInfo = ({ toid, fromid, service = false, token }: Chat & { fromid: NumberOrText }) =>
  askObject(chatPath(service, 'peer'), { toid, fromid }, '聊天用户信息加载失败', { token });

export const getChatHistory = ({ toid, page = 1, service = false, token }: Chat & Page) =>
  askHistory('聊天记录总数缺失', chatPath(service, 'history'), { toid, page }, '聊天记录加载失败', { token });

type ReadMark = Account & { toid: NumberOrText; time?: NumberOrText };

export const markChatMessageRead = ({ toid, time, token }: ReadMark) =>
  change(`${REALTIME}/chat/read`, { toid, time }, '消息已读同步失败', { token });

export const uploadChatVoice = ({ uri, token }: Account & { uri: string }) => uploadUserAudio({ uri, token });

export const uploadChatImage = (image: Account & UploadSource) =>
  uploadUserImage({ ...image, emptyMessage: '请选择要发送的图片' });

/** Pages count from 1. */
const pageFrom1 = (page: number) => Math.max(1, page || 1);

export const discoverGroups = ({ query = '', page = 1, token }: Page & { query?: string } = {}) =>
  askCountedList(
    '群组总数缺失',
    `${REALTIME}/group/discover`,
    { query: query.trim(), page: pageFrom1(page) },
    '群组加载失败',
    { token },
  );

export async function joinGroup({ groupId, token }: Account & { groupId: NumberOrText }) {
  const data = await askObject(`${REALTIME}/group/join`, { group_id: groupId }, '加入群聊失败', { token });
  return {
    groupId: asNumber(data.group_id ?? groupId),
    memberStatus: asNumberOrNull(data.member_status) ?? -1,
    joined: asFlag(data.joined),
    existing: asFlag(data.existing),
  };
}

type NewGroup = Account & {
  title: string;
  description?: string;
  avatarUrl?: string;
  autoJoin?: boolean;
  address?: string;
  latitude?: number | null;
  longitude?: number | null;
};

export async function createGroup({
  title,
  description = '',
  avatarUrl = '',
  autoJoin = false,
  address = '',
  latitude = null,
  longitude = null,
  token,
}: NewGroup) {
  const body = {
    title: title.trim(),
    description: description.trim(),
    avatar_url: avatarUrl.trim(),
    address: address.trim(),
    auto_join: autoJoin,
    latitude,
    longitude,
  };
  const raw = await askObject(`${REALTIME}/group/create`, body, '群组创建失败', { token });
  return {
    groupId: Number(raw.group_id) || 0,
    state: String(raw.state ?? 'pending'),
    reviewStatus: String(raw.review_status ?? 'pending'),
    ownerMemberStatus: Number(raw.owner_member_status ?? 1),
    raw,
  };
}

export const getGroupInfo = ({ groupId, token }: Account & { groupId: NumberOrText }) =>
  askObject(`${REALTIME}/group/info`, { group_id: groupId }, '群聊信息加载失败', { token });

type GroupMembers = Page & { groupId: NumberOrText; scope?: 'active' | 'pending' };

export const getGroupMembers = ({ groupId, scope = 'active', page = 1, token }: GroupMembers) =>
  askCountedList(
    '群成员总数缺失',
    `${REALTIME}/group/members`,
    { group_id: groupId, scope, page: pageFrom1(page) },
    '群成员加载失败',
    { token },
  );

const MEMBER_ACTIONS = ['approve', 'reject', 'kick'] as const;
type MemberReview = Account & { memberId: NumberOrText; action: (typeof MEMBER_ACTIONS)[number] };

export async function reviewGroupMember({ memberId, action, token }: MemberReview) {
  if (!memberId || !MEMBER_ACTIONS.includes(action)) throw new ApiError('成员审核参数错误');
  return change(`${REALTIME}/group/member-review`, { member_id: memberId, action }, '成员处理失败', { token });
}

export const getGroupHistory = ({ groupId, page = 1, token }: Page & { groupId: NumberOrText }) =>
  askHistory('群聊记录总数缺失', `${REALTIME}/group/history`, { group_id: groupId, page }, '群聊记录加载失败', {
    token,
  });

type GroupMessage = {
  groupId: NumberOrText;
  type: string;
  content?: string;
  duration?: NumberOrText;
  mediaUrl?: string;
};

export async function saveGroupMessage({ message, token }: Account & { message: GroupMessage }) {
  const { groupId, type, content = '', duration, mediaUrl } = message;
  if (!groupId || !type) throw new ApiError('群聊消息参数缺失');
  const body: ChatMessageBody = {
    group_id: String(groupId),
    message_type: type,
    content,
    duration: wholeSeconds(duration),
    media_url: mediaUrl,
  };
  return change(`${REALTIME}/group/messages`, body, '群聊消息发送失败', { token });
}

export const markGroupRead = ({ groupId, token }: Account & { groupId: NumberOrText }) =>
  change(`${REALTIME}/group/read`, { group_id: groupId }, '群聊已读同步失败', { token });
