import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { errorText } from '@/core/errors';
import { type Loader, lastFailure, runningStep } from '@/core/loading/loader';
import { useStore } from '@/core/store';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { MallCard } from '../kit/card';
import { formatMallDate, formatMallTraceTime } from '../kit/format';
import { MallRetryRow } from '../kit/states';
import { MALL_COLORS, Mall, look } from '../kit/tokens';
import type { MallAfterSale, MallOrder } from '../records';
import { getMallReturnTrackingStatus } from '../rules';
import { type MallShipment, readMallAfterSaleId } from '../shipments';
import { type Parcels, shownOf } from './parcels';

const OUTBOUND = {
  title: '配送信息',
  link: '查看物流',
  linkLabel: '查看订单物流详情',
  noCarrier: '承运信息待更新',
  reading: '正在更新物流信息',
  readFailed: '物流信息加载失败，请重试',
  syncFailed: '物流同步失败',
  kept: '；以上为上次获取的信息',
  retryLabel: '重试读取物流信息',
  aboutTraces({ traces, tracking_enabled, sync_failed }: MallShipment): string {
    if (traces.length > 0) return '';
    if (!tracking_enabled) return '轨迹查询暂未开启，承运信息已保留';
    return sync_failed ? '暂未获取到物流轨迹' : '暂无物流轨迹，请稍后查看';
  },
};

const SENT_BACK: typeof OUTBOUND = {
  title: '退货物流',
  link: '查看退货物流',
  linkLabel: '查看退货物流',
  noCarrier: '',
  reading: '正在更新退货物流',
  readFailed: '退货物流加载失败，请重试',
  syncFailed: '退货物流同步失败',
  kept: '；以上保留上次获取的信息',
  retryLabel: '重试读取退货物流',
  aboutTraces({ traces, tracking_enabled, sync_failed }) {
    if (!tracking_enabled) return '退货轨迹查询暂未开启，已保留承运公司和单号';
    if (traces.length > 0) return '';
    return sync_failed ? '暂未获取到退货轨迹' : '暂无退货轨迹，请稍后查看';
  },
};

const LOGISTICS = '/mall/logistics/[orderNo]';

export function LogisticsSummary({ parcels, order }: { parcels: Parcels; order: MallOrder }) {
  return (
    <MallCard style={styles.summary}>
      <Summary
        texts={OUTBOUND}
        loader={parcels.delivery}
        statusOf={(record) => record?.status_text ?? '查看配送进展'}
        known={{ company: order.logistics_company, tracking_no: order.tracking_no }}
        onOpen={() => openRoute({ pathname: LOGISTICS, params: { orderNo: parcels.orderNo } })}
        onRetry={() => parcels.readDelivery(order)}
      />
    </MallCard>
  );
}

type ReturnLogisticsSummaryProps = { parcels: Parcels; afterSale: MallAfterSale };

export function ReturnLogisticsSummary({ parcels, afterSale }: ReturnLogisticsSummaryProps) {
  const id = readMallAfterSaleId(afterSale.id);
  if (!id) return <Mall.ErrorLine text="售后编号缺失，请刷新订单后查看退货轨迹" />;

  const params = { orderNo: parcels.orderNo, direction: 'return', afterSaleId: String(id) };
  return (
    <View style={look.inset}>
      <Summary
        texts={SENT_BACK}
        loader={parcels.sentBack}
        statusOf={getMallReturnTrackingStatus}
        known={{ company: afterSale.return_company, tracking_no: afterSale.return_tracking_no }}
        onOpen={() => openRoute({ pathname: LOGISTICS, params })}
        onRetry={parcels.readSentBack}
      >
        <Text style={look.note}>买家寄回平台 · 售后 #{id}</Text>
      </Summary>
    </View>
  );
}

type SummaryProps<Shipment> = {
  texts: typeof OUTBOUND;
  loader: Loader<Shipment | null>;
  statusOf: (record: Shipment | null) => string;
  /** The waybill as the order knows it, until the parcel itself has been read. */
  known: Pick<MallShipment, 'company' | 'tracking_no'>;
  /** Stands above the waybill. */
  children?: ReactNode;
  onOpen: () => void;
  onRetry: () => void;
};

function Summary<Shipment extends MallShipment>(props: SummaryProps<Shipment>) {
  const { texts, loader, statusOf, known, children, onOpen, onRetry } = props;
  const load = useStore(loader);
  const record = shownOf(load);
  const { company, tracking_no } = record ?? known;
  const newest = record?.traces[0];
  const aboutTraces = record && texts.aboutTraces(record);
  const isReading = !!runningStep(load);
  const failure = lastFailure(load);
  const trouble = failure ? errorText(failure.error, texts.readFailed) : record?.sync_failed && texts.syncFailed;
  const syncedAt = record?.synced_at ?? 0;

  return (
    <>
      <Press accessibilityLabel={texts.linkLabel} style={look.row} onPress={onOpen}>
        <View style={styles.heading}>
          <Mall.Heading text={texts.title} />
          <Text style={look.link}>{statusOf(record)}</Text>
        </View>
        <Text style={look.note}>{texts.link}</Text>
        <Ionicons name="chevron-forward" size={15} color={MALL_COLORS.muted} style={styles.chevron} />
      </Press>
      {children}
      <Text selectable style={look.note}>
        {[company, tracking_no].filter(Boolean).join(' · ') || texts.noCarrier}
      </Text>
      {newest && (
        <View style={styles.trace}>
          <Text numberOfLines={2} style={look.body}>
            {newest.description}
          </Text>
          <Text style={look.note}>{formatMallTraceTime(newest.time)}</Text>
        </View>
      )}
      {!!aboutTraces && <Text style={look.note}>{aboutTraces}</Text>}
      {/* In one line, so that the page stands still while the parcel is read again. */}
      {(syncedAt > 0 || isReading) && (
        <View style={[styles.sync, !record && styles.firstSync]}>
          {syncedAt > 0 && <Text style={look.note}>最近同步 {formatMallDate(syncedAt)}</Text>}
          {isReading && <Mall.Wait text={texts.reading} />}
        </View>
      )}
      {!!trouble && (
        <MallRetryRow
          text={trouble + (record ? texts.kept : '')}
          retryLabel={texts.retryLabel}
          busy={isReading && '读取中…'}
          onRetry={onRetry}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  summary: { gap: 8 },
  heading: { flex: 1, gap: 2 },
  chevron: { marginLeft: -6 },
  trace: { gap: 2, paddingLeft: 10, borderLeftWidth: 2, borderLeftColor: MALL_COLORS.primary },
  sync: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  // With room for the trace that is to come.
  firstSync: { minHeight: 69, alignItems: 'center' },
});
