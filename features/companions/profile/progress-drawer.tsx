import { useEffect, useEffectEvent } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { isObject } from '@/core/api/envelope';
import { Refusal, errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { texts } from '@/features/orders/texts';
import { Dark } from '@/ui/kits';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { PROGRESS_FAILED, getPeiwanProgress } from '../api';
import { Counts, Tag } from './pieces';
import { type PeiwanProgressData, type QueuedOrder, readProgress } from './records';

type PeiwanProgressDrawerProps = { sellId: number; visible: boolean; onClose: () => void };

/** A companion's queue of orders, loaded at each opening and never in between. */
export function PeiwanProgressDrawer({ sellId, visible, onClose }: PeiwanProgressDrawerProps) {
  const [load, loader] = useLoader<PeiwanProgressData>();
  const loadQueue = useEffectEvent(() => {
    const ask = async () => {
      const data = await getPeiwanProgress({ sellId });
      if (!isObject(data)) throw new Refusal(PROGRESS_FAILED);
      return readProgress(data);
    };
    void loader.load('first', ask, { drop: 'now' });
  });
  useEffect(() => {
    if (visible) loadQueue();
    else loader.stop();
  }, [visible, loader]);

  return (
    <AppBottomDrawer
      visible={visible}
      title="陪玩进度"
      closeAccessibilityLabel="关闭陪玩进度"
      maxHeight="78%"
      contentStyle={styles.sheet}
      onClose={onClose}
    >
      {load.is === 'loading' && <PageState kit={Dark} is="loading" text="加载中" />}
      {load.is === 'failed' && <PageState kit={Dark} is="failed" text={errorText(load.error, PROGRESS_FAILED)} />}
      {load.is === 'ready' && <Queue {...load.data} />}
    </AppBottomDrawer>
  );
}

const Queue = ({ serving_count, waiting_count, list }: PeiwanProgressData) => (
  <>
    <Counts
      counts={[
        { label: '服务中', value: serving_count },
        { label: '待服务', value: waiting_count },
      ]}
    />
    <ScrollView contentContainerStyle={styles.queue}>
      {list.map((order, index) => (
        <QueueRow key={index} order={order} position={index + 1} />
      ))}
      {list.length === 0 && <PageState kit={Dark} is="empty" text="暂无陪玩进度" />}
    </ScrollView>
  </>
);

const QueueRow = ({ order, position }: { order: QueuedOrder; position: number }) => (
  <Dark.Card style={styles.row}>
    <View style={styles.position}>
      <Text style={texts.button}>{position}</Text>
    </View>
    <View style={styles.order}>
      <View style={styles.titleLine}>
        <Text numberOfLines={1} style={[texts.body, styles.title]}>
          {order.game_title}
        </Text>
        {order.is_mine && <Tag text="我的订单" />}
      </View>
      <Text style={texts.support}>{`${order.num}${order.danwei} · 下单时间 ${order.create_time_text}`}</Text>
    </View>
    <Text style={[texts.support, styles.status]}>{order.status_text}</Text>
  </Dark.Card>
);

const styles = StyleSheet.create({
  sheet: { width: '100%', maxWidth: 720, minHeight: 380, alignSelf: 'center' },
  queue: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center' },
  position: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: Dark.skin.soft,
  },
  order: { flex: 1, gap: 2 },
  titleLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { flexShrink: 1 },
  status: { color: Dark.skin.onSoft },
});
