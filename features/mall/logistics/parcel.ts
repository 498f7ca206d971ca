import { Refusal } from '@/core/errors';

import { getMallOrder, getMallOrderLogistics, getMallReturnLogistics } from '../api';
import { getMallReceiptNotice, getMallReturnTrackingStatus } from '../rules';
import { type MallShipment, readMallAfterSaleId } from '../shipments';

/** The parameters of the address, as they came. */
export type ParcelAddress = { orderNo: string; direction: string; afterSaleId: string };

/** A shipment in either direction, with the lines that differ between the two. */
export type Parcel = { shipment: MallShipment; status: string; way: string; notice: string };

/** What the page calls things in each direction. */
export const WORDINGS = {
  outbound: {
    title: '物流详情',
    icon: 'trail-sign-outline',
    refresh: '刷新物流信息',
    waybill: '物流单号',
    traces: '物流轨迹',
    untracked: '轨迹查询暂未开启，承运公司与单号可供查询',
  },
  return: {
    title: '退货物流',
    icon: 'return-up-back-outline',
    refresh: '刷新退货物流',
    waybill: '退货运单号',
    traces: '退货轨迹',
    untracked: '退货轨迹查询暂未开启，已保留承运公司和单号',
  },
} as const;

export type Wording = (typeof WORDINGS)[keyof typeof WORDINGS];

/** The receipt notice needs both records of one moment, so they come together or not at all. */
async function getDelivery(orderNo: string): Promise<Parcel> {
  const [shipment, order] = await Promise.all([getMallOrderLogistics(orderNo), getMallOrder(orderNo)]);
  return { shipment, status: shipment.status_text, way: '平台发往买家', notice: getMallReceiptNotice(shipment, order) };
}

async function getReturn(orderNo: string, afterSaleId: number): Promise<Parcel> {
  const shipment = await getMallReturnLogistics(orderNo, afterSaleId);
  const status = getMallReturnTrackingStatus(shipment);
  const way = `买家寄回平台 · 售后 #${afterSaleId}`;
  return { shipment, status, way, notice: shipment.awaiting_inspection ? status : '' };
}

export async function getParcel({ orderNo, direction, afterSaleId }: ParcelAddress): Promise<Parcel> {
  const returnId = direction === 'return' ? readMallAfterSaleId(afterSaleId) : null;
  if (direction !== 'outbound' && !returnId) throw new Refusal('物流方向或售后编号无效，请返回订单重新进入');
  if (!orderNo) throw new Refusal('订单编号无效');
  return returnId ? getReturn(orderNo, returnId) : getDelivery(orderNo);
}
