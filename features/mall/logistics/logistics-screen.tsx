import { router, useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { failureText } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { goBack } from '@/shell/go-back';
import { AppList } from '@/ui/list/list';
import { Text } from '@/ui/text';

import { MallCard } from '../kit/card';
import { MallHeaderButton, MallPage } from '../kit/page';
import { MallEmpty, MallLoading, MallRetryRow } from '../kit/states';
import { MALL_COLUMN, Mall, look } from '../kit/tokens';
import type { MallShipment, MallTrace } from '../shipments';
import { type Parcel, type ParcelAddress, WORDINGS, type Wording, getParcel } from './parcel';
import { SummaryCard } from './summary-card';
import { TraceRow } from './trace-row';

export function MallLogisticsScreen() {
  const params = useLocalSearchParams<Record<keyof ParcelAddress, string | string[]>>();
  const address = {
    orderNo: getParamText(params.orderNo),
    direction: getParamText(params.direction ?? 'outbound'),
    afterSaleId: getParamText(params.afterSaleId),
  };
  return <ParcelPage key={JSON.stringify(address)} {...address} />;
}

function ParcelPage({ orderNo, direction, afterSaleId }: ParcelAddress) {
  const wording = direction === 'return' ? WORDINGS.return : WORDINGS.outbound;
  const [load, loader] = useLoader<Parcel>();
  const read = useCallback(
    () => void loader.load('refresh', () => getParcel({ orderNo, direction, afterSaleId })),
    [loader, orderNo, direction, afterSaleId],
  );
  useFocusEffect(
    useCallback(() => {
      read();
      return loader.stop;
    }, [loader, read]),
  );

  const returnToOrder = () =>
    goBack(router, orderNo ? { pathname: '/mall/order/[orderNo]', params: { orderNo } } : '/mall/orders');
  const error = failureText(load, '物流信息加载失败，请重试');

  return (
    <MallPage
      title={wording.title}
      onBack={returnToOrder}
      rightElement={
        load.is === 'ready' && (
          <MallHeaderButton icon="refresh-outline" label={wording.refresh} busy={!!load.running} onPress={read} />
        )
      }
    >
      {load.is === 'loading' && <MallLoading text="正在读取物流信息" />}
      {load.is === 'failed' && (
        <MallEmpty
          icon="cloud-offline-outline"
          title="物流信息暂不可查看"
          description={error}
          actionTitle="重试"
          onAction={read}
        />
      )}
      {load.is === 'ready' && (
        <Traces parcel={load.data} wording={wording} error={error} isReading={!!load.running} onRead={read} />
      )}
    </MallPage>
  );
}

function warningOf({ sync_failed, traces }: MallShipment, error: string): string {
  if (error) return `${error}；当前保留上次获取的信息`;
  if (!sync_failed) return '';
  return `物流同步失败，请稍后重试${traces.length > 0 ? '；以下为上次同步的轨迹' : ''}`;
}

function whyNoTraces({ tracking_enabled, sync_failed }: MallShipment, wording: Wording): string {
  if (!tracking_enabled) return wording.untracked;
  return sync_failed ? '暂未获取到物流轨迹，请稍后重试' : '暂无物流轨迹，承运公司更新后将在这里展示';
}

type TracesProps = { parcel: Parcel; wording: Wording; error: string; isReading: boolean; onRead: () => void };

function Traces({ parcel, wording, error, isReading, onRead }: TracesProps) {
  const { bottom } = useSafeAreaInsets();
  const { shipment } = parcel;
  const { traces } = shipment;
  const warning = warningOf(shipment, error);

  const renderTrace = ({ item, index }: { item: MallTrace; index: number }) => (
    <TraceRow trace={item} isNewest={index === 0} isOldest={index === traces.length - 1} />
  );

  const header = (
    <View style={styles.header}>
      <SummaryCard parcel={parcel} wording={wording} />
      {!!warning && (
        <MallRetryRow text={warning} retryLabel="重试读取物流信息" busy={isReading && '读取中…'} onRetry={onRead} />
      )}
      {!shipment.tracking_enabled && traces.length > 0 && (
        <Text style={look.note}>轨迹查询暂未开启，以下保留历史轨迹</Text>
      )}
      <Mall.Heading text={wording.traces} note="最新进展在前" />
      {traces.length === 0 && (
        <MallCard>
          <Text style={[look.note, styles.none]}>{whyNoTraces(shipment, wording)}</Text>
        </MallCard>
      )}
    </View>
  );

  return (
    <AppList
      data={traces}
      keyExtractor={({ time }, index) => `${time}-${index}`}
      renderItem={renderTrace}
      header={header}
      contentContainerStyle={{ paddingBottom: bottom + 24 }}
      refreshing={isReading}
      onRefresh={onRead}
    />
  );
}

const styles = StyleSheet.create({
  header: { ...MALL_COLUMN, gap: 12, paddingVertical: 12 },
  none: { paddingVertical: 20, textAlign: 'center' },
});
