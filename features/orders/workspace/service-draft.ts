import { type Fields, asNumber, asRecord, asText } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

import { type ServiceEdit, getGameCertificationAuth } from '../api';
import { type ServiceMoneyEntry, hasPrice, matchPrices } from '../price-entries';
import type { PeipeiService } from './records';

const OFFLINE = 1;

/** What the editor opens with. */
export type ServiceDraft = {
  /** The service's, which wins over the id that its certification brings into `record`. */
  id: string;
  record: Fields;
  title: string;
  intro: string;
  prices: ServiceMoneyEntry[];
  pictureLimit: number;
};

export async function prepareServiceDraft(service: PeipeiService): Promise<ServiceDraft> {
  if (!service.game_id) throw new Refusal('缺少游戏信息，无法加载服务详情');
  const auth = asRecord(await getGameCertificationAuth({ gameId: service.game_id }));
  const certification = asRecord(auth?.game);
  if (!certification) throw new Refusal('服务详情加载失败');
  const prices = matchPrices(asRecord(auth?.class)?.money_list, certification.money_list);
  if (prices.length === 0) throw new Refusal('当前游戏未配置价格单位，请联系平台客服。');

  const record = { ...service.sent, ...certification };
  return {
    id: service.id,
    record,
    title: asText(record.game_title),
    intro: asText(certification.dec),
    prices,
    pictureLimit: asNumber(record.type) === OFFLINE ? 6 : 1,
  };
}

/** Whether the service has the texts and prices that an editor sent. */
export const holds = ({ intro, prices }: ServiceDraft, { dec = '', moneyList = [] }: ServiceEdit): boolean =>
  intro === dec.trim() && prices.every(({ zhi }, place) => asNumber(zhi) === asNumber(moneyList[place]?.zhi));

/** "" where nothing is missing. */
export function findMissing(prices: ServiceMoneyEntry[], intro: string): string {
  if (!prices.every(hasPrice)) return '请填写完整价格';
  return intro.trim() ? '' : '请填写介绍';
}
