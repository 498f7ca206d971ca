import { asRecord, isWhole } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { PAGE_SIZE, checkedPage } from '@/features/home-netbar/checked-page';
import { netbarDrawNo } from '@/features/home-netbar/lottery-rules';

export const NETBAR_OWNER_RECORD_MODES = Object.freeze({
  draws: '抽奖记录',
  winnings: '中奖记录',
  redemptions: '核销记录',
});
export type RecordMode = keyof typeof NETBAR_OWNER_RECORD_MODES;

export const NETBAR_OWNER_RECORD_STATUSES = Object.freeze({
  thanks: '谢谢参与',
  valid: '待核销',
  expired: '已过期',
  redeemed: '已核销',
});
export type RecordStatus = keyof typeof NETBAR_OWNER_RECORD_STATUSES;

const STATUSES_IN: Record<RecordMode, RecordStatus[]> = {
  draws: ['thanks', 'valid', 'expired', 'redeemed'],
  winnings: ['valid', 'expired', 'redeemed'],
  redemptions: ['redeemed'],
};

const isText = (value: unknown) => typeof value === 'string';

function readPrize(value: unknown) {
  const { id, name, image, content, conditions } = asRecord(value) ?? {};
  if (isWhole(id, 1) && isText(name) && isText(image) && isText(content) && isText(conditions))
    return { id, name, content, conditions };
  throw new Refusal('中奖内容不完整，请刷新重试');
}

function readFigure(value: unknown): number {
  if (isWhole(value, 0)) return value;
  throw new Refusal('网吧记录数值异常，请刷新重试');
}

function readRecord(value: unknown, venue_id: number, mode: RecordMode, seen: Set<number>) {
  const row = asRecord(value) ?? {};
  const { draw_id } = row;
  const status = STATUSES_IN[mode].find((known) => known === row.status);
  const outcome = status === 'thanks' ? 'thanks' : 'won';
  if (!isWhole(draw_id, 1) || seen.has(draw_id) || row.venue_id !== venue_id || !status || row.outcome !== outcome)
    throw new Refusal('网吧记录范围不一致，请刷新重试');
  seen.add(draw_id);
  return {
    draw_no: netbarDrawNo(row.draw_no),
    draw_id,
    venue_id,
    outcome,
    status,
    cost: readFigure(row.cost),
    created_at: readFigure(row.created_at),
    expires_at: readFigure(row.expires_at),
    redeemed_at: readFigure(row.redeemed_at),
    prize: outcome === 'won' ? readPrize(row.prize) : null,
  };
}

export type NetbarOwnerRecord = ReturnType<typeof readRecord>;
export type NetbarOwnerRecordPage = ReturnType<typeof readNetbarOwnerRecords>;

/** Prizes are handed over on the strength of these: one record that is not as asked for refuses its page. */
export function readNetbarOwnerRecords(data: unknown, venueId: number, page: number, mode: RecordMode) {
  const found = checkedPage(data, page);
  const isAsAsked = Object.hasOwn(NETBAR_OWNER_RECORD_MODES, mode) && asRecord(data)?.venue_id === venueId;
  if (!found || !isAsAsked || found.total < 0 || found.items.length > PAGE_SIZE)
    throw new Refusal('网吧记录响应不一致，请刷新重试');
  const seen = new Set<number>();
  return { ...found, venue_id: venueId, items: found.items.map((item) => readRecord(item, venueId, mode, seen)) };
}
