import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import { normalizeSettlementDetailRows } from '@/features/companions/service-prices';
import { FittedText } from '@/ui/fitted-text';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';

import type { GameOrderSubmission } from '../api';
import { shared } from '../styles';
import { Card, DetailRow, Diamond } from './pieces';
import type { GameServiceInfo } from './service-info';
import { IN_PERSON, type OrderForm, formatPrice, totalOf } from './settlement';

type OrderProps = { service: GameServiceInfo; order: GameOrderSubmission | null };

const describe = (order: GameOrderSubmission | null) => ({
  unitPrice: order ? `${formatPrice(order.price)} 钻石/${order.danwei}` : '',
  duration: order ? `${order.num}${order.danwei}` : '',
  total: order ? `${formatPrice(totalOf(order))} 钻石` : '',
});

export const Banner = () => (
  <LinearGradient colors={['#4B1FB8', '#1B1550']} start={[0, 0]} end={[1, 1]} style={[shared.row, styles.banner]}>
    <Diamond size={48} />
    <View style={shared.wide}>
      <Text style={shared.title}>钻石支付 · 即刻开黑</Text>
      <Text style={[shared.support, styles.bannerLine]}>安全快捷 · 24小时随时下单</Text>
    </View>
    <View style={styles.faint}>
      <Diamond size={32} />
    </View>
  </LinearGradient>
);

export function SummaryCard({ service: { avatar, nickname }, order }: OrderProps) {
  const { duration, unitPrice, total } = describe(order);
  if (!avatar && !nickname && !order) return null;
  return (
    <Card>
      {!!(avatar || nickname) && (
        <View style={[shared.row, styles.profile]}>
          {!!avatar && <Image accessibilityLabel="" source={avatar} contentFit="cover" style={styles.portrait} />}
          <Text style={[shared.heading, shared.wide]}>{nickname}</Text>
        </View>
      )}
      {order && (
        <View style={styles.stats}>
          <StatItem
            label="服务时长"
            value={duration}
            sign={<Ionicons name="time-outline" size={14} color={COLORS.muted} />}
          />
          <StatItem label="单价" value={unitPrice} sign={<Diamond size={14} />} />
          <StatItem label="应付总额" value={total} isHighlighted />
        </View>
      )}
    </Card>
  );
}

type StatItemProps = { label: string; value: string; sign?: ReactNode; isHighlighted?: boolean };

const StatItem = ({ label, value, sign, isHighlighted }: StatItemProps) => (
  <View style={styles.stat}>
    <View style={[shared.row, styles.tight]}>
      {sign}
      <Text style={shared.support}>{label}</Text>
    </View>
    <FittedText style={[shared.body, styles.centred, isHighlighted && shared.price]}>{value}</FittedText>
  </View>
);

export const BalanceCard = ({ balance }: { balance: string }) => (
  <Card>
    <View style={shared.row}>
      <Diamond size={40} />
      <View style={shared.wide}>
        <Text style={shared.support}>钻石余额</Text>
        <Text style={shared.heading}>
          {balance}
          <Text style={shared.support}>钻石</Text>
        </Text>
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="去充值"
        hitSlop={12}
        style={[shared.row, styles.tight]}
        onPress={() => openRoute('/home/recharge')}
      >
        <Text style={shared.link}>去充值</Text>
        <Ionicons name="chevron-forward" size={14} color={COLORS.accent} />
      </Pressable>
    </View>
  </Card>
);

export const MethodCard = ({ balance }: { balance: string }) => (
  <Card title="支付方式">
    <View style={shared.row}>
      <Diamond size={24} />
      <View style={shared.wide}>
        <Text style={shared.body}>钻石支付</Text>
        {!!balance && <Text style={shared.support}>当前余额：{balance} 钻石</Text>}
      </View>
      <Ionicons name="checkmark-circle" size={22} color={COLORS.accent} />
    </View>
  </Card>
);

type DetailsCardProps = OrderProps & { form: OrderForm; onChoose: (id: string) => void };

export function DetailsCard({ service, order, form, onChoose }: DetailsCardProps) {
  const { duration, unitPrice, total } = describe(order);
  const isInPerson = service.type === IN_PERSON;
  const rows = normalizeSettlementDetailRows([
    ['单价', unitPrice],
    ['服务时长', duration],
    ['预约时间', isInPerson ? form.time : ''],
    ['预约地点', isInPerson ? form.address : ''],
    ['备注', form.remark],
  ]);
  if (rows.length === 0) return null;
  return (
    <Card title="订单明细">
      <ProjectPicker service={service} duration={duration} onChoose={onChoose} />
      {rows.map((row) => (
        <DetailRow key={row.label} {...row} />
      ))}
      <View style={shared.divided}>
        <DetailRow label="应付总额" value={total} />
      </View>
    </Card>
  );
}

type ProjectPickerProps = Pick<DetailsCardProps, 'service' | 'onChoose'> & { duration: string };

function ProjectPicker({ service: { tabs, game_title }, duration, onChoose }: ProjectPickerProps) {
  const [isOpen, setIsOpen] = useState(false);
  const project = tabs.find(({ active }) => active)?.label ?? game_title;
  const hasChoice = tabs.length > 1;
  if (!project) return null;

  function choose(id: string) {
    setIsOpen(false);
    onChoose(id);
  }

  return (
    <>
      <Pressable
        accessibilityRole="button"
        aria-expanded={isOpen}
        disabled={!hasChoice}
        style={shared.row}
        onPress={() => setIsOpen(!isOpen)}
      >
        <View style={shared.wide}>
          <DetailRow label="服务项目" value={`${project}  ${duration}`.trim()} />
        </View>
        {hasChoice && <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} color={COLORS.secondary} />}
      </Pressable>
      {isOpen && hasChoice && (
        <View accessibilityRole="radiogroup">
          {tabs.map(({ id, label, active }, place) => (
            <Pressable
              key={place}
              accessibilityRole="radio"
              accessibilityLabel={label}
              aria-checked={active}
              style={[shared.row, styles.project, active && styles.activeProject]}
              onPress={() => choose(id)}
            >
              <Text style={[shared.body, shared.wide]}>{label}</Text>
              {active && <Ionicons name="checkmark" size={18} color={COLORS.accent} />}
            </Pressable>
          ))}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  banner: { gap: 12, padding: 14, borderRadius: 18 },
  bannerLine: { color: COLORS.secondary },
  faint: { opacity: 0.25 },
  profile: { gap: 14 },
  portrait: { width: 120, height: 140, borderRadius: 14, backgroundColor: COLORS.accentWash },
  stats: { flexDirection: 'row', gap: 8 },
  stat: { flex: 1, alignItems: 'center', gap: 4 },
  tight: { gap: 3 },
  centred: { textAlign: 'center' },
  project: { height: 44, paddingHorizontal: 12, borderRadius: 12 },
  activeProject: { backgroundColor: COLORS.accentWash },
});
