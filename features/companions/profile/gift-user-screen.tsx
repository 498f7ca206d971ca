import { useLocalSearchParams } from 'expo-router';
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { listOf } from '@/core/api/readers';
import { getGiftUser } from '@/core/commerce/gifts';
import { getParamText } from '@/core/route-param';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { DarkPage } from '@/ui/page/dark-page';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { COMPANION_COLORS } from '../colors';
import { giftGrid } from '../grid';
import { PagedGrid } from '../paged-grid';
import { usePages } from '../use-pages';
import { GiftCard } from './gift-card';
import { readGiftOwner, readReceivedGift } from './records';
import { texts } from './text-styles';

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
      pages={pages}
      items={gifts}
      gridOf={giftGrid}
      renderCell={(item) => <GiftCard item={item} />}
      header={header}
      empty={
        pages.isLoading && userId ? (
          <PageState kit={Dark} is="loading" text="正在加载礼物" />
        ) : (
          <PageState kit={Dark} is="empty" icon="gift-outline" text="暂无礼物" />
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  owner: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 12 },
  avatar: { width: 56, height: 56, borderRadius: 28, backgroundColor: COMPANION_COLORS.card },
  names: { flex: 1, gap: 2 },
});
