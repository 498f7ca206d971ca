import { type Load, createLoader } from '@/core/loading/loader';

import type { MallAfterSale, MallOrder } from '../records';
import { MALL_ORDER_STATUS } from '../rules';
import { type MallLogistics, type MallReturnLogistics, readMallAfterSaleId } from '../shipments';
import type { Outside } from './outside';

export const isShipped = ({ shipped_at, tracking_no, status }: MallOrder) =>
  Number(shipped_at) > 0 ||
  tracking_no !== '' ||
  status === MALL_ORDER_STATUS.SHIPPED ||
  status === MALL_ORDER_STATUS.RECEIVED;

export const shownOf = <T>(load: Load<T | null>) => (load.is === 'ready' ? load.data : null);

/** What was read of a return's parcel is true only for the step at which it was read. */
const stepOf = (afterSale: MallAfterSale | null) =>
  JSON.stringify([afterSale?.id, afterSale?.status, afterSale?.return_received_at]);

export type Parcels = ReturnType<typeof createParcels>;

/** The two parcels of an order, the one to the buyer and the one sent back; null where there is none. */
export function createParcels(orderNo: string, outside: Outside) {
  const delivery = createLoader<MallLogistics | null>();
  const sentBack = createLoader<MallReturnLogistics | null>();
  let followed: MallAfterSale | null = null;

  function readDelivery(order: MallOrder) {
    if (isShipped(order)) void delivery.load('refresh', () => outside.getMallOrderLogistics(orderNo));
    else void delivery.load('quiet', async () => null, { drop: 'now' });
  }

  function readSentBack(drop?: 'now') {
    const id = followed?.return_tracking_no ? readMallAfterSaleId(followed.id) : null;
    const ask = async () => (id ? outside.getMallReturnLogistics(orderNo, id) : null);
    void sentBack.load('refresh', ask, { drop });
  }

  return {
    orderNo,
    delivery,
    sentBack,
    readDelivery,
    readSentBack: () => readSentBack(),

    /** Reads the return's parcel if the return has moved on, or `anyway`. */
    followReturn(afterSale: MallAfterSale | null, { anyway = false } = {}) {
      const before = followed;
      followed = afterSale;
      if (stepOf(afterSale) !== stepOf(before)) readSentBack('now');
      else if (anyway || afterSale?.return_tracking_no !== before?.return_tracking_no) readSentBack();
    },

    stop() {
      delivery.stop();
      sentBack.stop();
    },
  };
}
