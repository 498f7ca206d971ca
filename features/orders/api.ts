import { accountPost } from '@/core/api/account-call';
import type { NumberOrText } from '@/core/api/envelope';
import { readList } from '@/core/api/lists';
import { type Fields, asRecord } from '@/core/api/readers';
import { uploadUserAudio, uploadUserImage } from '@/core/api/upload';
import type { UploadSource } from '@/core/api/upload-source';
import { LoginRequired } from '@/core/errors';

import { readGuild, readGuildCenter, readGuildMember, readMembership, readOpenPage } from './guilds/records';
import { readPeipeiCenter } from './workspace/records';

type Id = NumberOrText;

const post = (name: string, body: Fields, failed: string) => accountPost(`/api/games/${name}`, body, failed);

// Placed orders

type OrderQuery = { status?: number; type?: number; page?: number };

/** `type` 1 lists what was bought, 2 what was sold. */
export const getGameMyOrder = ({ status, type = 1, page = 1 }: OrderQuery = {}) =>
  post('my_order', { status, type, page }, '订单加载失败');

export const updateGameOrderStatus = ({ id, status }: { id: Id; status: number }) =>
  post('status', { id, status }, '订单状态更新失败');

export const processGameOrderRefund = ({ id, type }: { id: Id; type: number }) =>
  post('tuipass', { id, type }, '订单处理失败');

export const completeGameOrderService = ({ id }: { id: Id }) => post('tuipass', { id, type: 3 }, '完成服务失败');

export const submitGameOrderReview = ({ id, body, dafen }: { id: Id; body: string; dafen: number }) =>
  post('dianping', { id, body, dafen }, '点评发布失败');

// Booking. Here `gameId` is the id of one companion's service; further down it is that of a game.

export const getGameServiceInfo = ({ gameId }: { gameId: Id }) =>
  post('good_show', { game_id: gameId }, '服务信息加载失败');

export async function getGamePriceList({ gameId }: { gameId: Id }): Promise<Fields> {
  const data = asRecord(await post('good_show_price', { game_id: gameId }, '价格列表加载失败'));
  return { list: Array.isArray(data?.money_list) ? data.money_list : [], ...data };
}

/** `type` 1 is a service given in person. The service charges its own price, and takes no request id. */
export type GameOrderSubmission = {
  id: string;
  danwei: string;
  price: number;
  yutime: string;
  remark: string;
  num: number;
  type: number;
  address: string;
  lat: '';
  lng: '';
  lufei: number;
  juli: unknown;
  discount_id: 0;
};

export const submitGameOrder = (order: GameOrderSubmission) =>
  post(order.type === 1 ? 'paygoods_down' : 'paygoods', order, '下单失败');

// Certification

export const getCertificationGameCategories = async ({ type = 0 } = {}) =>
  readList(await post('cate', { type }, '游戏分类加载失败'));

export const getGameCertificationAuth = ({ gameId }: { gameId: Id }) =>
  post('game_auth', { game_id: gameId }, '请先完成实名认证');

export const uploadGameCertificationAsset = (picture: UploadSource & { token?: string }) =>
  uploadUserImage({ ...picture, emptyMessage: '请选择上传文件', fallbackMessage: '上传失败' });

export const uploadGameCertificationVoice = (voice: { uri: string; token?: string }) => uploadUserAudio(voice);

type Certification = Record<'gameId' | 'city' | 'jineng' | 'daqu' | 'weizhi' | 'leixing' | 'dec', string> & {
  bgImg: string;
  voc: string;
  vocsen: number;
  moneyList: Fields[];
  token?: string;
};

export function submitGameCertification({ gameId, bgImg, moneyList, token, ...fields }: Certification) {
  const body = { type: 0, ...fields, game_id: gameId, bg_img: bgImg, money_list: moneyList };
  return accountPost('/api/games/add_new', body, '提交审核失败', { token });
}

// The workspace

const STALE_LOGIN = '登录状态异常，请重新登录后再试';
/** How the service chokes on a token that it no longer knows. */
const choked = /状态码 500|malformed utf-8|possibly incorrectly encoded/i;

export async function getPeipeiCenter({ lat = '', lng = '' } = {}) {
  try {
    return readPeipeiCenter(await post('userIndex', { lat, lng }, STALE_LOGIN));
  } catch (error) {
    throw error instanceof Error && choked.test(error.message) ? new LoginRequired(STALE_LOGIN) : error;
  }
}

/** `type` 1 pauses, 0 opens. */
export const updatePeipeiServicePause = ({ id, type }: { id: Id; type: 0 | 1 }) =>
  post('zanting', { id, type }, '服务状态更新失败');

export const updateAllPeipeiServicesPause = ({ type }: { type: 0 | 1 }) =>
  post('zanting_yijian', { type }, '服务状态更新失败');

export const deletePeipeiService = ({ id }: { id: Id }) => post('delGoods', { id }, '服务删除失败');

export type ServiceEdit = Fields & { id: Id; images?: string; moneyList?: Fields[]; dec?: string };

export const updatePeipeiService = ({ images = '', moneyList = [], dec = '', ...service }: ServiceEdit) =>
  post('edit_goods', { ...service, images, money_list: moneyList, dec }, '服务修改失败');

export const updatePeipeiLocation = ({ lat, lng }: Record<'lat' | 'lng', NumberOrText>) =>
  post('weizhi', { lat, lng }, '位置上报失败');

// Guilds

export const getMyGuild = () => post('mygonghui', {}, '当前公会加载失败').then(readMembership);

export const getGuildList = async ({ keys = '', page = 1 }) =>
  readOpenPage(await post('gonghuilist', { keys, page }, '公会列表加载失败'), page, readGuild);

export const joinGuild = ({ id }: { id: Id }) => post('regteam', { id }, '公会申请提交失败');

export const cancelGuildApplication = () => post('team_apply_cancel', {}, '撤销公会申请失败，请稍后重试');

export const getGuildCenter = () => post('team_index', {}, '公会中心加载失败').then(readGuildCenter);

export const submitGuildApplication = ({ title, dec }: { title: string; dec: string }) =>
  post('team_reg', { title, dec }, '公会申请提交失败');

export const restartGuildApplication = ({ id }: { id: Id }) => post('team_del', { id }, '重新申请失败');

/** `type` 1 lists the approved, 2 those who wait. A bare list is no page of members. */
export async function getGuildMembers({ id, type, page = 1 }: { id: Id; type: string; page?: number }) {
  const reply = await post('team_user', { id, type, page }, '公会成员加载失败');
  return readOpenPage(asRecord(reply), page, readGuildMember);
}

/** `type` 1 approves, 2 rejects or releases. */
export const processGuildMember = ({ id, type }: { id: Id; type: 1 | 2 }) =>
  post('team_user_pass', { id, type }, '公会成员操作失败');
