import { accountPost } from '@/core/api/account-call';
import { type NumberOrText, isObject } from '@/core/api/envelope';
import { readList } from '@/core/api/lists';
import { type Fields, asNumberOrText, asRecord, asText, firstText } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

/** A gift that can be sent, with every field of the service's own record beside these. */
export type GiftItem = {
  id: NumberOrText;
  title: string;
  image: string;
  /** The price in diamonds. */
  money: number;
  /** `BAG_GIFT` for one from the user's bag. */
  type: number;
  /** The address of the animation. */
  svga: string;
  nobilityMinLevel: number;
  nobilityName: string;
  unlocked: boolean;
  canSend: boolean;
  [field: string]: unknown;
};

export type GiftCategory = { data: GiftItem[]; [field: string]: unknown };

export type GiftIncomeSummary = Fields & { list: unknown[] };

const BAG_GIFT = 666;

const NOBILITY_NAMES = ['', '骑士', '男爵', '子爵', '伯爵', '侯爵', '公爵', '国王', '帝皇'];
const OFF_VALUES: unknown[] = [false, 0, '0', 'false', 'False', 'FALSE'];

const isEnabledFlag = (flag: unknown) => !OFF_VALUES.includes(flag);

export function normalizeGiftItem(record: Record<string, unknown>): GiftItem {
  const level = Number(record.nobility_min_level ?? record.nobility_level ?? record.noble_level ?? 0);
  const unlocked = isEnabledFlag(record.unlocked ?? record.can_send);
  return {
    ...record,
    id: asNumberOrText(record.id),
    title: asText(record.title),
    image: asText(record.image),
    money: Number(record.money ?? 0),
    type: Number(record.type ?? 0),
    svga: asText(record.svga),
    nobilityMinLevel: level,
    nobilityName: firstText(record.nobility_name ?? record.noble_name ?? NOBILITY_NAMES[level]),
    unlocked,
    canSend: isEnabledFlag(record.can_send ?? unlocked),
  };
}

function readCategory(record: Record<string, unknown>): GiftCategory {
  const gifts = readList(record.data).filter(isObject).map(normalizeGiftItem);
  return { ...record, data: gifts.filter((gift) => gift.id) };
}

export async function getPrivateGiftCategories({ token }: { token?: string } = {}): Promise<GiftCategory[]> {
  const data = await accountPost('/api/gift/liwulist', { user_id: 0 }, '礼物列表加载失败', { token });
  return readList(data)
    .filter(isObject)
    .map(readCategory)
    .filter((category) => category.data.length > 0);
}

type GiftSending = { userId: NumberOrText; gift: GiftItem; num: number; token?: string };

export async function sendPrivateGift({ userId, gift, num, token }: GiftSending) {
  if (!userId) throw new Refusal('收礼人信息缺失');
  if (!gift.id) throw new Refusal('请选择要赠送的礼物');
  if (!gift.unlocked || !gift.canSend) throw new Refusal(`需要${gift.nobilityName || '对应贵族'}后才能赠送`);

  const data = await accountPost(
    gift.type === BAG_GIFT ? '/api/gift/giftfouser_bag' : '/api/gift/giftfouser',
    {
      user_id: userId,
      num,
      gift_id: gift.id,
      gift_title: gift.title,
      gift_money: gift.money,
      gift_image: gift.image,
    },
    '礼物赠送失败',
    { token },
  );
  return { userMoney: asRecord(data)?.usermoney, data };
}

export async function getGiftIncomeSummary({ page = 1 } = {}): Promise<GiftIncomeSummary> {
  const data = asRecord(await accountPost('/api/gift/money', { page }, '收入信息加载失败'));
  return { ...data, list: Array.isArray(data?.list) ? data.list : [] };
}

type GiftWithdrawRequest = Record<'tiMoney' | 'type' | 'lailu' | 'tiName' | 'tiKano' | 'image', NumberOrText>;

export const submitGiftWithdraw = ({ tiMoney, type, lailu, tiName, tiKano, image }: GiftWithdrawRequest) =>
  accountPost(
    '/api/gift/money_ti',
    { ti_money: tiMoney, type, lailu, ti_name: tiName, ti_kano: tiKano, image },
    '提现申请失败',
  );

/** What WeChat needs to let the user confirm the receipt of a withdrawal. */
export const getWithdrawConfirmPackage = ({ tid, lailu }: Record<'tid' | 'lailu', NumberOrText>) =>
  accountPost('/api/gift/wx_package_info', { tid, lailu }, '获取微信确认收款信息失败');
