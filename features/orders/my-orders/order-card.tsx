import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, StyleSheet, View } from 'react-native';

import type { NumberOrText } from '@/core/api/envelope';
import { COMPANION_COLORS, DARK_CARD } from '@/features/companions/colors';
import { Picture } from '@/ui/media/picture';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';

import { GameOrderSide, type OrderControl, controlsOf } from './order-controls';
import type { Currencies, GameOrder, OrderParty } from './records';

const BUTTONS: Record<OrderControl, { label: string; isMuted?: boolean }> = {
  buyerRefund: { label: '申请取消订单' },
  buyerComplete: { label: '确认完成' },
  orderAgain: { label: '再来一单', isMuted: true },
  review: { label: '去点评', isMuted: true },
  serviceAccept: { label: '确认接单' },
  serviceComplete: { label: '完成服务' },
  serviceRefund: { label: '主动退款', isMuted: true },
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
    <View role="article" style={styles.card}>
      <View style={styles.row}>
        <Text selectable numberOfLines={1} style={[styles.small, styles.rest]}>
          订单号{order.id}
        </Text>
        <Text selectable numberOfLines={1} style={styles.small}>
          {order.create_time}
        </Text>
      </View>

      <View style={styles.row}>
        <Picture source={order.game_image} standIn={null} style={styles.cover} />
        <View style={styles.rest}>
          <Text numberOfLines={2} style={styles.title}>
            {order.game_title}
          </Text>
          <Text selectable style={styles.price}>
            {order.danwei ? `${order.price}/${order.danwei}` : order.price}
          </Text>
          <Text selectable style={styles.small}>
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
          {side === GameOrderSide.seller && <Sum label="收入" value={currencies.gift_tixian_name + order.shouprice} />}
        </View>
        <View style={styles.controls}>
          {!!note && <Text style={styles.plain}>{note}</Text>}
          {buttons.map((control) => (
            <OrderButton key={control} {...BUTTONS[control]} onPress={() => onPress(control, order)} />
          ))}
        </View>
      </View>
    </View>
  );
}

function PersonBlock({ label, person: { id, avatar, nickname } }: { label: string; person: OrderParty }) {
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`查看${nickname}的主页`}
        disabled={!id}
        onPress={() => openRoute({ pathname: '/home/user-profile', params: { id } })}
      >
        <Picture
          source={avatar}
          standIn={<MaterialCommunityIcons name="account" size={22} color={COMPANION_COLORS.muted} />}
          style={styles.avatar}
        />
      </Pressable>
      <View style={styles.rest}>
        <Text style={styles.small}>{label}</Text>
        <Text numberOfLines={1} style={styles.name}>
          {nickname}
        </Text>
      </View>
      <OrderButton
        isMuted
        icon="message-text-outline"
        label="联系TA"
        onPress={() => id && openRoute({ pathname: '/messages/chat', params: { toid: id, toname: nickname } })}
      />
    </View>
  );
}

type Labelled = { label: string; value: string };

const InfoLine = ({ label, value }: Labelled) => (
  <Text style={[styles.plain, styles.info]}>
    {label}：{value}
  </Text>
);

const Sum = ({ label, value }: Labelled) => (
  <Text style={styles.plain}>
    {label}：<Text style={styles.price}>{value}</Text>
  </Text>
);

type OrderButtonProps = { label: string; icon?: 'message-text-outline'; isMuted?: boolean; onPress: () => void };

const OrderButton = ({ label, icon, isMuted, onPress }: OrderButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    hitSlop={4}
    style={({ pressed }) => [styles.button, isMuted && styles.muted, pressed && styles.pressed]}
    onPress={onPress}
  >
    {icon && <MaterialCommunityIcons name={icon} size={15} color={COMPANION_COLORS.text} />}
    <Text style={styles.buttonLabel}>{label}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  card: { ...DARK_CARD, gap: 12, marginBottom: 12, padding: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  rest: { flex: 1, gap: 2 },
  cover: { width: 68, height: 68, borderRadius: 14, backgroundColor: COMPANION_COLORS.accentWash },
  avatar: { width: 40, height: 40, borderRadius: 20, backgroundColor: COMPANION_COLORS.accentWash },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: COMPANION_COLORS.text },
  name: { fontSize: 14, lineHeight: 20, color: COMPANION_COLORS.text },
  price: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: COMPANION_COLORS.price },
  plain: { fontSize: 13, lineHeight: 20, color: COMPANION_COLORS.secondary },
  small: { fontSize: 12, lineHeight: 17, color: COMPANION_COLORS.muted },
  info: { paddingVertical: 8, paddingHorizontal: 12, borderRadius: 10, backgroundColor: 'rgba(126, 74, 255, 0.12)' },
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 10,
    paddingTop: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: COMPANION_COLORS.border,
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
  button: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: COMPANION_COLORS.violet[0],
  },
  muted: { backgroundColor: COMPANION_COLORS.accentWash },
  pressed: { opacity: 0.7 },
  buttonLabel: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: COMPANION_COLORS.text },
});
