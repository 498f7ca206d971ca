import Ionicons from '@expo/vector-icons/Ionicons';
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { accountSessionGuard } from '@/core/account/guard';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { TabStrip } from '@/ui/controls/tab-row';
import { Dark } from '@/ui/kits';
import { PreviewableImage } from '@/ui/media/image-preview';
import { Picture } from '@/ui/media/picture';
import { DarkPage } from '@/ui/page/dark-page';
import { openRoute } from '@/ui/page/open-route';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { useTopPicture } from '@/ui/page/top-picture';
import { UserAvatar } from '@/ui/people/avatar-frame';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { Waiting } from '../kit/waiting';
import { type OrderRouteParams, type OrderTarget, useOrderGate } from '../order-gate';
import type { OrderDetailTab } from '../service-prices';
import { texts } from '../texts';
import { PhotoGrid } from './photo-grid';
import { Card, DetailRow } from './pieces';
import { ReviewCard } from './review-card';
import { type GameServiceInfo, askService } from './service-info';
import { VoiceBubble } from './voice-bubble';

export function HomeOrderDetailScreen() {
  const params = useLocalSearchParams<OrderRouteParams>();
  const gameId = getParamText(params.gameId);
  return (
    <ServicePage key={gameId} id={getParamText(params.id)} gameId={gameId} netbarId={getParamText(params.netbar_id)} />
  );
}

function ServicePage({ id, gameId, netbarId }: OrderTarget) {
  const { bottom } = useSafeAreaInsets();
  // A new object for every choice: the same id may be asked for twice.
  const [wanted, setWanted] = useState({ id: gameId });
  const [load, loader] = useLoader<GameServiceInfo>(accountSessionGuard);

  useEffect(() => void loader.load('first', () => askService(wanted.id), { drop: 'if it fails' }), [loader, wanted]);

  // While another game loads, the order bar stays and already means that game.
  const service = load.is === 'ready' && !load.running ? load.data : null;
  const offered = { id, gameId: (service ?? wanted).id, netbarId };
  const { isStarting, startOrder, open, gateDialog } = useOrderGate('/home/order', offered);

  return (
    <DarkPage>
      <ResponsiveScreen>
        {service ? (
          <Service
            service={service}
            onChoose={(tabId) => open('service', async () => setWanted({ id: tabId }))}
            onOpenAlbum={() => openRoute({ pathname: '/home/photos', params: { id, gameId: service.id } })}
          />
        ) : (
          <Waiting
            load={load}
            loading="正在加载下单详情"
            failed="下单详情加载失败"
            onRetry={() => setWanted({ ...wanted })}
          />
        )}
      </ResponsiveScreen>
      {load.is === 'ready' && (
        <View style={[styles.bar, { paddingBottom: 12 + bottom }]}>
          <Dark.Button label="立即下单" busy={isStarting} onPress={startOrder} />
        </View>
      )}
      {gateDialog}
    </DarkPage>
  );
}

type ServiceProps = { service: GameServiceInfo; onChoose: (id: string) => void; onOpenAlbum: () => void };

function Service({ service, onChoose, onOpenAlbum }: ServiceProps) {
  const { gonggao, tabs, game_image, bg_img, priceTexts, site_moneyname, pic, ping_num } = service;
  const reviews = service.order.slice(0, 2);
  const screenshot = useTopPicture(1.82);
  return (
    <View style={styles.column}>
      {!!gonggao && (
        <View style={styles.notice}>
          <Ionicons name="volume-medium-outline" size={16} color={Dark.skin.onSoft} />
          <Text numberOfLines={1} style={[texts.label, styles.wide]}>
            {gonggao}
          </Text>
        </View>
      )}
      <Companion service={service} />
      {tabs.length > 0 && (
        <TabStrip
          tabs={tabs.map((tab) => ({
            key: tab.id,
            label: tab.label,
            accessibilityLabel: tab.label,
            icon: <GameMark label={tab.label} image={tab.image ?? (tab.active ? game_image : '')} />,
          }))}
          selected={service.id}
          look={tabLook}
          onSelect={(tabId) => tabId === service.id || onChoose(tabId)}
        />
      )}
      <PreviewableImage uri={bg_img} accessibilityLabel="查看技能截图大图" style={[styles.screenshot, screenshot]} />
      <Skills service={service} />
      <Card title="我的服务价格">
        {priceTexts.map(({ unit, price }, place) => (
          <DetailRow key={place} label={unit} value={`${price}${site_moneyname}`} />
        ))}
        {priceTexts.length === 0 && <Text style={texts.support}>暂无价格</Text>}
      </Card>
      <Card title="相册" aside={<Dark.Button look="word" label="更多 ›" onPress={onOpenAlbum} />}>
        {pic.length > 0 ? <PhotoGrid photos={pic} columns={2} /> : <Text style={texts.support}>暂无相册</Text>}
      </Card>
      <Card title={`评价(${ping_num || reviews.length})`}>
        {reviews.map((review, place) => (
          <ReviewCard key={place} review={review} />
        ))}
        {reviews.length === 0 && <Text style={texts.support}>暂无评价</Text>}
      </Card>
    </View>
  );
}

const Companion = ({ service: { avatar, nickname, caifuzhi, meilizhi } }: { service: GameServiceInfo }) => (
  <View style={styles.companion}>
    <UserAvatar
      previewable
      avatar={avatar}
      size={56}
      accessibilityLabel="查看用户头像大图"
      fallback={<Ionicons name="person" size={28} color={Dark.skin.muted} style={styles.noAvatar} />}
    />
    <View style={styles.name}>
      <Text numberOfLines={1} style={texts.heroTitle}>
        {nickname}
      </Text>
      <View style={styles.row}>
        {!!caifuzhi && <Text style={[texts.support, styles.badge, texts.price]}>财{caifuzhi}</Text>}
        {!!meilizhi && <Text style={[texts.support, styles.badge, styles.charm]}>魅{meilizhi}</Text>}
      </View>
    </View>
  </View>
);

const GameMark = ({ label, image }: Pick<OrderDetailTab, 'label' | 'image'>) => (
  <View accessibilityRole="image" accessibilityLabel={`${label}游戏图标`}>
    <Picture
      source={image}
      standIn={<Ionicons name="game-controller-outline" size={18} color={Dark.skin.muted} />}
      style={styles.mark}
    />
  </View>
);

function Skills({ service }: { service: GameServiceInfo }) {
  const { game_title, dafen, order_num, voc, vocsen } = service;
  const rows = Object.entries({
    技能等级: service.jineng,
    接单大区: service.daqu,
    擅长位置: service.weizhi,
    技术类型: service.leixing,
    技能简介: service.dec,
    官方标签: service.tags_ids ? service.label : '',
    个性标签: service.newTag,
  });
  return (
    <Card title={game_title}>
      {!!(dafen || order_num) && (
        <View style={styles.row}>
          {!!dafen && <Text style={[texts.support, texts.price]}>评分：{dafen}</Text>}
          {!!order_num && <Text style={texts.support}>已下{order_num}单</Text>}
        </View>
      )}
      {!!voc && <VoiceBubble address={voc} seconds={vocsen} />}
      {rows.map(([label, value]) => !!value && <DetailRow key={label} label={label} value={value} />)}
    </Card>
  );
}

const { line, soft, onSoft, muted, text } = Dark.skin;

const tabLook = StyleSheet.create({
  row: { gap: 8 },
  tab: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 8,
    paddingRight: 14,
    borderWidth: 1,
    borderColor: line,
    borderRadius: 22,
  },
  selectedTab: { borderColor: onSoft, backgroundColor: soft },
  label: { ...TEXT.body, color: muted },
  selectedLabel: { color: text },
});

const styles = StyleSheet.create({
  column: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wide: { flex: 1 },
  bar: { paddingTop: 12, paddingHorizontal: 16, borderTopWidth: 1, borderColor: line },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: soft,
  },
  companion: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  noAvatar: { margin: 'auto' },
  name: { flex: 1, gap: 4 },
  badge: { overflow: 'hidden', paddingHorizontal: 8, borderRadius: 9, backgroundColor: soft },
  charm: { color: '#FF9CC8' },
  mark: { width: 28, height: 28, borderRadius: 14 },
  screenshot: { borderRadius: 16, backgroundColor: soft },
});
