import { callAsAccount } from '@/core/account/work';
import { type AccountCallOptions, accountPost, accountPostReply } from '@/core/api/account-call';
import type { NumberOrText } from '@/core/api/envelope';
import { readList } from '@/core/api/lists';
import { type Fields, asId, asNumber, asRecord, listOf } from '@/core/api/readers';
import { uploadUserImage, uploadUserVideo } from '@/core/api/upload';
import type { UploadSource } from '@/core/api/upload-source';
import { Refusal } from '@/core/errors';
import { readPaged } from '@/core/loading/paging';

import { USER_LEVEL_EXPERIENCE_PAGE_SIZE } from './levels/levels';
import {
  type FeedbackAttachment,
  type OutfitShopInfo,
  normalizeOutfitItem,
  readBlocked,
  readExperience,
  readFeedback,
  readOutfitCategory,
  readUser,
} from './records';

type Options = Pick<AccountCallOptions, 'query' | 'signal'>;

/** Nothing is sent without a login, and no answer reaches another account. */
const post = (path: string, body: object, failed: string, options?: Options) =>
  callAsAccount((token) => accountPost(path, body, failed, { ...options, token }));

type PageReader<T> = {
  readRow: (row: Fields) => T;
  failed: string;
  /** For a reply without a list; left out, that is an empty page. */
  broken?: string;
};

async function getPage<T>(path: string, body: { page: number } & Fields, { readRow, failed, broken }: PageReader<T>) {
  const reply = asRecord(await post(path, body, failed));
  return readPaged({ ...reply, list: reply?.data }, body.page, readRow, broken);
}

// Profile and settings

/** The fields lie in `userinfo` or, without it, in the record itself; `biaoqian` lists the personal tags. */
export async function getMineEditProfile(): Promise<Fields> {
  const profile = asRecord(await post('/api/four/GetUser', {}, '资料加载失败'));
  // A form without a record is blank, and saving it would wipe the profile.
  if (!profile) throw new Refusal('资料加载失败');
  return profile;
}

export const updateMineProfile = ({ profile }: { profile: object }) =>
  post('/api/four/userset', profile, '资料保存失败');

export const uploadMineAvatar = (image: UploadSource) =>
  callAsAccount((token) =>
    uploadUserImage({ ...image, token, emptyMessage: '请选择头像', fallbackMessage: '头像上传失败' }),
  );

/** Switches one setting; its value comes as the settings call told it, so "0" is off. */
export async function updateMineSetting({ type, value }: { type: string; value: unknown }) {
  const name = type.trim();
  if (!name) throw new Refusal('设置项缺失');
  const query = { type: name, key: value && value !== '0' ? 1 : 0 };
  return post('/api/user/set_passmore', {}, '设置保存失败', { query });
}

export async function updateMinePassword({ password }: { password: string }) {
  const zhi = password.trim();
  if (!zhi) throw new Refusal('请输入新密码');
  return post('/api/user/set_passmore', { type: 'password', zhi }, '密码修改失败');
}

export const deleteMineAccount = () => post('/api/user/deluser', {}, '账号注销失败');

// Real name. What other areas ask of it lies in core.

/** `image` is the address of the uploaded photo of the identity card. */
export const submitVerification = ({ name, idNumber, image }: { name: string; idNumber: string; image: string }) =>
  post('/api/user/renzheng_pass', { faren_name: name, faren_sfz: idNumber, images: image }, '提交认证失败');

export const withdrawVerification = ({ id }: { id: NumberOrText }) =>
  post('/api/user/renzheng_del', { id }, '撤回申请失败');

export const uploadVerificationImage = (image: UploadSource) =>
  callAsAccount((token) =>
    uploadUserImage({ ...image, token, emptyMessage: '请选择身份证照片', fallbackMessage: '图片上传失败' }),
  );

// People

type PeopleQuery = { page: number; userId?: string };

const getPeople = (path: string, { page, userId }: PeopleQuery, failed: string) =>
  getPage(path, { user_id: userId, page }, { readRow: readUser, failed, broken: failed });

/** Without a `userId`, those of the signed-in user. */
export const getFollowList = (query: PeopleQuery) => getPeople('/api/index/followList', query, '关注列表加载失败');
export const getFansList = (query: PeopleQuery) => getPeople('/api/index/fansList', query, '粉丝列表加载失败');

export const getMineBlacklist = ({ page }: { page: number }) =>
  getPage('/api/user/blacklist/list', { page, limit: 20 }, { readRow: readBlocked, failed: '黑名单加载失败' });

export const removeMineBlacklist = ({ userId }: { userId: NumberOrText }) =>
  post('/api/user/blacklist/remove', { user_id: userId }, '解除黑名单失败');

// Levels

export const getMineExperienceLog = ({ page }: { page: number }) =>
  getPage(
    '/api/user/experience-log',
    { page, page_size: USER_LEVEL_EXPERIENCE_PAGE_SIZE },
    { readRow: readExperience, failed: '等级明细加载失败', broken: '等级明细数据格式异常' },
  );

// Outfits

export const OUTFIT_CATEGORY_TYPES = Object.freeze({ avatarFrame: 2 });

export async function getOutfitShopInfo(): Promise<OutfitShopInfo> {
  const reply = await accountPostReply('/api/gift/shopclass', { id: 0, xiaolei: 0 }, '装扮分类加载失败');
  // The balance travels where other replies have their message.
  return { categories: listOf(readOutfitCategory)(readList(reply.data)), money: asNumber(reply.msg) };
}

export const getOutfitCategories = async () => (await getOutfitShopInfo()).categories;

type OutfitQuery = { type: number; page?: number };

async function getOutfits(path: string, { type, page = 1 }: OutfitQuery, failed: string) {
  return listOf(normalizeOutfitItem)(readList(await accountPost(path, { id: 0, tabsIndex: type, page }, failed)));
}

export const getOutfitShopList = (query: OutfitQuery) => getOutfits('/api/gift/shopList', query, '装扮列表加载失败');
export const getOutfitBagList = (query: OutfitQuery) => getOutfits('/api/gift/my_bag', query, '背包装扮加载失败');

export async function purchaseOutfit({ id }: { id?: NumberOrText }) {
  if (!asId(id)) throw new Refusal('请选择要购买的装扮');
  return post('/api/gift/goumaipass', { id }, '购买失败');
}

export async function applyOutfitGift({ id, type }: { id?: NumberOrText; type: number }) {
  if (!asId(id)) throw new Refusal('请选择要使用的装扮');
  return post('/api/gift/use_gift', { id, type }, '使用失败');
}

// Feedback

export const submitFeedback = (report: { content: string; attachments: FeedbackAttachment[] }) =>
  post('/api/feedback/submit', report, '请求失败');

export const getMyFeedback = ({ page }: { page: number }) =>
  getPage('/api/feedback/mine', { page }, { readRow: readFeedback, failed: '请求失败' });

export async function uploadFeedbackAttachment(source: UploadSource & { token: string }): Promise<FeedbackAttachment> {
  const isVideo = source.type?.startsWith('video/');
  const url = await (isVideo ? uploadUserVideo : uploadUserImage)({
    ...source,
    emptyMessage: '请选择上传文件',
    fallbackMessage: '请求失败，请重试或联系客服',
  });
  return { url, type: isVideo ? 'video' : 'image' };
}
