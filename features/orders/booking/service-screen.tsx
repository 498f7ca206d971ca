import Ionicons from '@expo/vector-icons/Ionicons';
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { accountSessionGuard } from '@/core/account/guard';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import type { OrderDetailTab } from '@/features/companions/service-prices';
import { Dark } from '@/ui/kits';
import { PreviewableImage } from '@/ui/media/image-preview';
import { Picture } from '@/ui/media/picture';
import { openRoute } from '@/ui/page/open-route';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { UserAvatar } from '@/ui/people/avatar-frame';
import { Text } from '@/ui/text';

import { type OrderRouteParams, type OrderTarget, useOrderGate } from '../order-gate';
import { shared } from '../styles';
import { Waiting } from '../waiting';
import { PhotoGrid } from './photo-grid';
import { BookingPage, Card, DetailRow } from './pieces';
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
  const { startOrder, gateDialog } = useOrderGate('/home/order');

  useEffect(() => void loader.load('first', () => askService(wanted.id), { drop: 'if it fails' }), [loader, wanted]);

  // While another game loads, the order bar stays and already means that game.
  const service = load.is === 'ready' && !load.running ? load.data : null;

  return (
    <BookingPage>
      <ResponsiveScreen>
        {service ? (
          <Service
            service={service}
            onChoose={(tabId) => setWanted({ id: tabId })}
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
        <View style={[shared.divided, styles.bar, { paddingBottom: 12 + bottom }]}>
          <Dark.Button label="立即下单" onPress={() => startOrder({ id, gameId: (service ?? wanted).id, netbarId })} />
        </View>
      )}
      {gateDialog}
    </BookingPage>
  );
}

type ServiceProps = { service: GameServiceInfo; onChoose: (id: string) => void; onOpenAlbum: () => void };

function Service({ service, onChoose, onOpenAlbum }: ServiceProps) {
  const { gonggao, tabs, game_image, bg_img, priceTexts, site_moneyname, pic, ping_num } = service;
  const reviews = service.order.slice(0, 2);
  return (
    <View style={shared.column}>
      {!!gonggao && (
        <View style={[shared.row, styles.notice]}>
          <Ionicons name="volume-medium-outline" size={16} color={COLORS.accent} />
          <Text numberOfLines={1} style={[shared.label, shared.wide]}>
            {gonggao}
          </Text>
        </View>
      )}
      <Companion service={service} />
      {tabs.length > 0 && (
        <ScrollView
          horizontal
          accessibilityRole="tablist"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={shared.row}
        >
          {tabs.map((tab, place) => (
            <ServiceTab key={place} {...tab} image={tab.image ?? (tab.active ? game_image : '')} onChoose={onChoose} />
          ))}
        </ScrollView>
      )}
      <PreviewableImage uri={bg_img} accessibilityLabel="查看技能截图大图" style={styles.screenshot} />
      <Skills service={service} />
      <Card title="我的服务价格">
        {priceTexts.map(({ unit, price }, place) => (
          <DetailRow key={place} label={unit} value={`${price}${site_moneyname}`} />
        ))}
        {priceTexts.length === 0 && <Text style={shared.support}>暂无价格</Text>}
      </Card>
      <Card
        title="相册"
        aside={
          <Pressable accessibilityRole="button" hitSlop={12} onPress={onOpenAlbum}>
            <Text style={shared.link}>更多 ›</Text>
          </Pressable>
        }
      >
        {pic.length > 0 ? <PhotoGrid photos={pic} columns={2} /> : <Text style={shared.support}>暂无相册</Text>}
      </Card>
      <Card title={`评价(${ping_num || reviews.length})`}>
        {reviews.map((review, place) => (
          <ReviewCard key={place} review={review} />
        ))}
        {reviews.length === 0 && <Text style={shared.support}>暂无评价</Text>}
      </Card>
    </View>
  );
}

const Companion = ({ service: { avatar, nickname, caifuzhi, meilizhi } }: { service: GameServiceInfo }) => (
  <View style={[shared.row, styles.companion]}>
    <UserAvatar
      previewable
      avatar={avatar}
      size={56}
      accessibilityLabel="查看用户头像大图"
      fallback={<Ionicons name="person" size={28} color={COLORS.muted} style={styles.noAvatar} />}
    />
    <View style={[shared.wide, styles.name]}>
      <Text numberOfLines={1} style={shared.heading}>
        {nickname}
      </Text>
      <View style={shared.row}>
        {!!caifuzhi && <Text style={[shared.support, styles.badge, shared.price]}>财{caifuzhi}</Text>}
        {!!meilizhi && <Text style={[shared.support, styles.badge, styles.charm]}>魅{meilizhi}</Text>}
      </View>
    </View>
  </View>
);

const ServiceTab = ({ id, label, image, active, onChoose }: OrderDetailTab & Pick<ServiceProps, 'onChoose'>) => (
  <Pressable
    accessibilityRole="tab"
    accessibilityLabel={label}
    aria-selected={active}
    style={[shared.row, styles.tab, active && styles.activeTab]}
    onPress={() => active || onChoose(id)}
  >
    <View accessibilityRole="image" accessibilityLabel={`${label}游戏图标`}>
      <Picture
        source={image}
        standIn={<Ionicons name="game-controller-outline" size={18} color={COLORS.secondary} />}
        style={styles.tabPicture}
      />
    </View>
    <Text numberOfLines={1} style={active ? shared.body : shared.label}>
      {label}
    </Text>
  </Pressable>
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
        <View style={shared.row}>
          {!!dafen && <Text style={[shared.support, shared.price]}>评分：{dafen}</Text>}
          {!!order_num && <Text style={shared.support}>已下{order_num}单</Text>}
        </View>
      )}
      {!!voc && <VoiceBubble address={voc} seconds={vocsen} />}
      {rows.map(([label, value]) => !!value && <DetailRow key={label} label={label} value={value} />)}
    </Card>
  );
}

const styles = StyleSheet.create({
  bar: { paddingHorizontal: 16 },
  notice: { paddingHorizontal: 12, paddingVertical: 8, borderRadius: 12, backgroundColor: COLORS.accentWash },
  companion: { gap: 12 },
  noAvatar: { margin: 'auto' },
  name: { gap: 4 },
  badge: { overflow: 'hidden', paddingHorizontal: 8, borderRadius: 9, backgroundColor: COLORS.accentWash },
  charm: { color: '#FF9CC8' },
  tab: { height: 44, paddingLeft: 8, paddingRight: 14, borderWidth: 1, borderColor: COLORS.border, borderRadius: 22 },
  activeTab: { borderColor: COLORS.accent, backgroundColor: COLORS.accentWash },
  tabPicture: { width: 28, height: 28, borderRadius: 14 },
  screenshot: { aspectRatio: 1.82, borderRadius: 18, backgroundColor: COLORS.accentWash },
});
