import { useLocalSearchParams } from 'expo-router';
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { listOf } from '@/core/api/readers';
import { getParamText } from '@/core/route-param';
import { texts } from '@/features/orders/texts';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { DarkPage } from '@/ui/page/dark-page';
import { Text } from '@/ui/text';

import { getGiftUser } from '../api';
import { giftGrid } from '../grid/columns';
import { GridState } from '../grid/grid-state';
import { PagedGrid } from '../grid/paged-grid';
import { usePages } from '../grid/use-pages';
import { GiftCard } from './gift-card';
import { readGiftOwner, readReceivedGift } from './records';

export function GiftUserScreen() {
  const id = getParamText(useLocalSearchParams<{ id?: string }>().id);
  return (
    <DarkPage>
      <ReceivedGifts key={id} userId={id} />
    </DarkPage>
  );
}

const NO_GIFTS = { user: null, list: [], total: 0, per_page: 0, last_page: 1 };

function ReceivedGifts({ userId }: { userId: string }) {
  const pages = usePages(
    useCallback(async (page: number) => (userId ? getGiftUser({ userId, page }) : NO_GIFTS), [userId]),
  );
  const gifts = useMemo(() => listOf(readReceivedGift)(pages.records), [pages.records]);
  const { nickname, avatar, city } = readGiftOwner(pages.latest?.user);

  const header = (
    <View style={styles.owner}>
      {avatar !== '' && <Picture source={avatar} standIn={null} style={styles.avatar} />}
      <View style={styles.names}>
        <Text numberOfLines={1} style={texts.heroTitle}>
          {nickname || '礼物列表'}
        </Text>
        <Text numberOfLines={1} style={texts.support}>
          {city ? `IP属地：${city}` : '收到的礼物'}
        </Text>
      </View>
    </View>
  );
  return (
    <PagedGrid
      tabIndex={0}
      pages={pages}
      items={gifts}
      gridOf={giftGrid}
      renderCell={(item) => <GiftCard item={item} />}
      header={header}
      empty={
        <GridState
          load={pages.load}
          icon="gift-outline"
          loading="正在加载礼物"
          empty="暂无礼物"
          failed="礼物列表加载失败"
          onRetry={pages.reload}
        />
      }
    />
  );
}

const styles = StyleSheet.create({
  owner: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 12 },
  avatar: { width: 56, height: 56, borderRadius: 28, backgroundColor: Dark.skin.card },
  names: { flex: 1, gap: 2 },
});
