// What carriers report is checked field by field, and refused whole: half a trace would mislead.
import { readText } from '@/core/api/envelope';
import { asRecord, asText } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

export type MallTrace = { time: number; description: string };

/** A parcel in either direction. A time of 0 is "not yet"; the newest trace comes first. */
export type MallShipment = {
  company: string;
  tracking_no: string;
  status_text: string;
  delivery_status: number;
  signed_at: number;
  synced_at: number;
  sync_failed: boolean;
  tracking_enabled: boolean;
  traces: MallTrace[];
};

export type MallLogistics = MallShipment & {
  auto_receive_at: number;
  auto_receive_paused: boolean;
  received_source: 'manual' | 'auto' | '';
};

export type MallReturnLogistics = MallShipment & { after_sale_id: number; awaiting_inspection: boolean };

export type MallExpressCompany = { code: string; name: string };

type Check = (value: unknown) => boolean;
type Checks<T> = Record<keyof T, Check>;

const isText: Check = (value) => typeof value === 'string';
const isFilled: Check = (value) => readText(value) !== '';
const isFlag: Check = (value) => typeof value === 'boolean';
const isWhole = (value: unknown): value is number => Number.isInteger(value) && (value as number) >= 0;

function passes<T>(value: unknown, checks: Checks<T>): value is T {
  const fields = asRecord(value);
  return !!fields && Object.entries<Check>(checks).every(([name, check]) => check(fields[name]));
}

const allPass = <T>(list: unknown, checks: Checks<T>): list is T[] =>
  Array.isArray(list) && list.every((row) => passes(row, checks));

const SHIPMENT: Checks<MallShipment> = {
  company: isText,
  tracking_no: isText,
  status_text: isFilled,
  delivery_status: (value) => isWhole(value) && value <= 4,
  signed_at: isWhole,
  synced_at: isWhole,
  sync_failed: isFlag,
  tracking_enabled: isFlag,
  traces: (value) => allPass<MallTrace>(value, { time: isWhole, description: isFilled }),
};

function readShipment<T extends MallShipment>(data: unknown, checks: Checks<T>, broken: string): T {
  if (!passes(data, checks)) throw new Refusal(broken);
  return { ...data, traces: [...data.traces].sort((a, b) => b.time - a.time) };
}

export const readMallLogistics = (data: unknown) =>
  readShipment<MallLogistics>(
    data,
    {
      ...SHIPMENT,
      auto_receive_at: isWhole,
      auto_receive_paused: isFlag,
      received_source: (value) => value === 'manual' || value === 'auto' || value === '',
    },
    '物流数据格式异常，请重试',
  );

/** "007" is 7; null for whatever is no positive safe integer in digits. */
export function readMallAfterSaleId(value: unknown): number | null {
  const id = /^\d+$/.test(asText(value)) ? Number(value) : 0;
  return id > 0 && Number.isSafeInteger(id) ? id : null;
}

export const readMallReturnLogistics = (data: unknown, afterSaleId: number) =>
  readShipment<MallReturnLogistics>(
    data,
    { ...SHIPMENT, after_sale_id: (value) => value === afterSaleId, awaiting_inspection: isFlag },
    '退货物流数据格式异常，请重试',
  );

export function readMallExpressCompanies(data: unknown): MallExpressCompany[] {
  const isSound =
    allPass<MallExpressCompany>(data, { code: isFilled, name: isFilled }) &&
    new Set(data.map(({ code }) => code)).size === data.length;
  if (!isSound) throw new Refusal('承运公司数据格式异常，请重试');
  return data;
}
