import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import type { NumberOrText } from '@/core/api/envelope';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { GOLD, texts } from '../texts';
import { GameOrderSide, type OrderControl, controlsOf } from './order-controls';
import type { Currencies, GameOrder, OrderParty } from './records';

const BUTTONS: Record<OrderControl, { label: string; look?: 'soft' }> = {
  buyerRefund: { label: '申请取消订单' },
  buyerComplete: { label: '确认完成' },
  orderAgain: { label: '再来一单', look: 'soft' },
  review: { label: '去点评', look: 'soft' },
  serviceAccept: { label: '确认接单' },
  serviceComplete: { label: '完成服务' },
  serviceRefund: { label: '主动退款', look: 'soft' },
};

type OrderCardProps = {
  order: GameOrder;
  side: number;
  userId: NumberOrText | null;
  currencies: Currencies;
  onPress: (control: OrderControl, order: GameOrder) => void;
};

export function OrderCard({ order, side, userId, currencies, onPress }: OrderCardProps) {
  const isBuyer = side === GameOrderSide.buyer;
  const counterpart = isBuyer ? order.sellInfo : order.userInfo;
  const { note, buttons } = controlsOf(order, side, userId);
  return (
    <View role="article">
      <Dark.Card>
        <View style={styles.row}>
          <Text selectable numberOfLines={1} style={[texts.support, styles.rest]}>
            订单号{order.id}
          </Text>
          <Text selectable numberOfLines={1} style={texts.support}>
            {order.create_time}
          </Text>
        </View>

        <View style={styles.row}>
          <Picture source={order.game_image} standIn={null} style={styles.cover} />
          <View style={styles.rest}>
            <Text numberOfLines={2} style={texts.name}>
              {order.game_title}
            </Text>
            <Text selectable style={styles.price}>
              {order.danwei ? `${order.price}/${order.danwei}` : order.price}
            </Text>
            <Text selectable style={texts.support}>
              x{order.num}
              {order.danwei}
            </Text>
          </View>
        </View>

        {counterpart && <PersonBlock label={isBuyer ? '陪陪信息' : '买家信息'} person={counterpart} />}
        {!!order.remark && <InfoLine label="备注" value={order.remark} />}
        {!!order.hongbao_money && <InfoLine label="优惠券" value={`-${order.hongbao_money}`} />}

        <View style={styles.footer}>
          <View style={styles.sums}>
            <Sum label="合计" value={currencies.site_moneyname + order.totalprice} />
            {side === GameOrderSide.seller && (
              <Sum label="收入" value={currencies.gift_tixian_name + order.shouprice} />
            )}
          </View>
          <View style={styles.controls}>
            {!!note && <Text style={texts.label}>{note}</Text>}
            {buttons.map((control) => (
              <Dark.Button key={control} isSmall {...BUTTONS[control]} onPress={() => onPress(control, order)} />
            ))}
          </View>
        </View>
      </Dark.Card>
    </View>
  );
}

function PersonBlock({ label, person: { id, avatar, nickname } }: { label: string; person: OrderParty }) {
  return (
    <View style={styles.row}>
      <Press
        accessibilityLabel={`查看${nickname}的主页`}
        hitSlop={4}
        onPress={() => id && openRoute({ pathname: '/home/user-profile', params: { id } })}
      >
        <Picture
          source={avatar}
          standIn={<MaterialCommunityIcons name="account" size={22} color={Dark.skin.muted} />}
          style={styles.avatar}
        />
      </Press>
      <View style={styles.rest}>
        <Text style={texts.support}>{label}</Text>
        <Text numberOfLines={1} style={texts.body}>
          {nickname}
        </Text>
      </View>
      <Dark.Button
        look="soft"
        isSmall
        icon="message-text-outline"
        label="联系TA"
        onPress={() => id && openRoute({ pathname: '/messages/chat', params: { toid: id } })}
      />
    </View>
  );
}

type Labelled = { label: string; value: string };

const InfoLine = ({ label, value }: Labelled) => (
  <Text style={[texts.label, styles.info]}>
    {label}：{value}
  </Text>
);

const Sum = ({ label, value }: Labelled) => (
  <Text style={texts.label}>
    {label}：<Text style={styles.price}>{value}</Text>
  </Text>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  rest: { flex: 1, gap: 2 },
  cover: { width: 68, height: 68, borderRadius: 14, backgroundColor: Dark.skin.soft },
  avatar: { width: 40, height: 40, borderRadius: 20, backgroundColor: Dark.skin.soft },
  price: { ...TEXT.body, fontWeight: '700', color: GOLD },
  info: { paddingVertical: 8, paddingHorizontal: 12, borderRadius: 10, backgroundColor: Dark.skin.soft },
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 10,
    paddingTop: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Dark.skin.line,
  },
  sums: { gap: 2 },
  controls: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 8,
  },
});
