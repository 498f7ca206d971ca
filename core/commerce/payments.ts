import { accountPost, accountPostReply } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { type NumberOrText, isObject, readPayloadError, readText } from '@/core/api/envelope';
import { type Unread, asNumberOrText, asRecord, asText, recordOf } from '@/core/api/readers';
import { getMineWalletInfo } from '@/core/profile/mine';

export type RechargePlan = {
  id: string;
  /** In yuan. */
  price: number;
  diamonds: number;
  /** Diamonds given on top. */
  bonus: number;
  appleProductId: string;
};

type IphonePayOrder = {
  id: NumberOrText;
  apple_product_id: string;
  apple_order_token: string;
};

/** `is_processed` is 1 once the purchase is credited. */
export type IphonePayResult = Unread<'is_processed'> | null;

export type WechatPageSignature = {
  appId: string;
  nonceStr: string;
  timestamp: number;
  signature: string;
};

type OfPlan = { id: NumberOrText };
type Signed = { signedTransaction: string };

const isAmount = (value: number) => Number.isFinite(value) && value > 0;

function readPlan(record: Record<string, unknown>): RechargePlan {
  const bonus = Number(record.song_money);
  return {
    id: asText(record.id),
    price: Number(record.money),
    diamonds: Number(record.xuni_money),
    bonus: isAmount(bonus) ? bonus : 0,
    appleProductId: readText(record.apple_product_id),
  };
}

/** A tier that no store sells is no tier on any platform. */
export function normalizeRechargePlans(value: unknown): RechargePlan[] {
  const records = Array.isArray(value) ? value.filter(isObject) : [];
  return records
    .map(readPlan)
    .filter((plan) => plan.id && isAmount(plan.price) && isAmount(plan.diamonds) && plan.appleProductId);
}

export const getRechargePlans = async () =>
  normalizeRechargePlans(await accountPost('/api/gift/chongzhilist', {}, '充值档位加载失败'));

/** The balance to show beside the tiers. */
export const getRechargeUserIndex = () => getMineWalletInfo();

/** The signature without which WeChat's page script does nothing on the page `url`. */
export async function getWechatApiTicket({ url }: { url: string }): Promise<unknown> {
  const failed = '获取微信 JSSDK 配置失败';
  const reply = await accountPostReply('/api/gift/getApiTicketAction', { url }, failed, { token: '' });
  // Unlike everywhere else, a 1 is no success here.
  if (reply.code !== 200) throw new ApiError(readPayloadError(reply, failed));
  return reply.data;
}

async function createWechatOrder(path: string, { id }: OfPlan): Promise<Record<string, unknown>> {
  const parameters = await accountPost(path, { id }, '微信支付下单失败');
  if (!isObject(parameters)) throw new ApiError('微信支付参数缺失');
  return parameters;
}

export const createWechatPayOrder = (plan: OfPlan) => createWechatOrder('/api/payment/wxpay_chong', plan);

export const createWechatH5PayOrder = (plan: OfPlan) => createWechatOrder('/api/Payment/wxpay_chong_h5', plan);

const readIphoneOrder = recordOf({ id: asNumberOrText, apple_product_id: asText, apple_order_token: asText });

export async function createIphonePayOrder({ id }: OfPlan): Promise<IphonePayOrder> {
  const order = readIphoneOrder(await accountPost('/api/Payment/iphonepay', { id }, '苹果内购下单失败'));
  if (!order.apple_product_id) throw new ApiError('苹果商品ID缺失');
  if (!order.apple_order_token) throw new ApiError('苹果订单Token缺失');
  if (!order.id) throw new ApiError('苹果订单ID缺失');
  return order;
}

export const queryIphonePayTransaction = ({ signedTransaction }: Signed) =>
  accountPost(
    '/api/payment/iphonepay_transaction_query',
    { pay_verify_type: 'jws', signed_transaction: signedTransaction },
    '苹果内购交易查询失败',
  );

export const restoreIphonePayTransaction = async ({ signedTransaction }: Signed): Promise<IphonePayResult> =>
  asRecord(
    await accountPost(
      '/api/Payment/iphonepay_restore',
      { signed_transaction: signedTransaction },
      '苹果内购交易恢复失败',
    ),
  );

export async function confirmIphonePayOrder({
  id,
  signedTransaction,
}: Signed & Pick<IphonePayOrder, 'id'>): Promise<IphonePayResult> {
  const body = { id, pay_verify_type: 'jws', signed_transaction: signedTransaction };
  return asRecord(await accountPost('/api/Payment/iphonepay_back', body, '苹果内购验单失败'));
}
