import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FittedText } from '@/ui/fitted-text';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import type { GameOrderSubmission } from '../api';
import { normalizeSettlementDetailRows } from '../service-prices';
import { texts } from '../texts';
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
  <LinearGradient colors={['#4B1FB8', '#1B1550']} start={[0, 0]} end={[1, 1]} style={[styles.row, styles.banner]}>
    <Diamond size={48} />
    <View style={styles.wide}>
      <Text style={texts.sectionTitle}>钻石支付 · 即刻开黑</Text>
      <Text style={texts.support}>安全快捷 · 24小时随时下单</Text>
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
        <View style={[styles.row, styles.profile]}>
          {!!avatar && <Image accessibilityLabel="" source={avatar} contentFit="cover" style={styles.portrait} />}
          <Text style={[texts.heroTitle, styles.wide]}>{nickname}</Text>
        </View>
      )}
      {order && (
        <View style={styles.stats}>
          <StatItem
            label="服务时长"
            value={duration}
            sign={<Ionicons name="time-outline" size={14} color={Dark.skin.muted} />}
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
    <View style={[styles.row, styles.tight]}>
      {sign}
      <Text style={texts.support}>{label}</Text>
    </View>
    <FittedText style={[texts.body, styles.centred, isHighlighted && texts.price]}>{value}</FittedText>
  </View>
);

export const BalanceCard = ({ balance }: { balance: string }) => (
  <Card>
    <View style={styles.row}>
      <Diamond size={40} />
      <View style={styles.wide}>
        <Text style={texts.support}>钻石余额</Text>
        <Text style={texts.heroTitle}>
          {balance}
          <Text style={texts.support}>钻石</Text>
        </Text>
      </View>
      <Dark.Button
        look="word"
        label="去充值 ›"
        accessibilityLabel="去充值"
        onPress={() => openRoute('/home/recharge')}
      />
    </View>
  </Card>
);

export const MethodCard = ({ balance }: { balance: string }) => (
  <Card title="支付方式">
    <View style={styles.row}>
      <Diamond size={24} />
      <View style={styles.wide}>
        <Text style={texts.body}>钻石支付</Text>
        {!!balance && <Text style={texts.support}>当前余额：{balance} 钻石</Text>}
      </View>
      <Dark.Tick isOn />
    </View>
  </Card>
);

type DetailsCardProps = OrderProps & { form: OrderForm; isPaying: boolean; onChoose: (id: string) => void };

export function DetailsCard({ service, order, form, isPaying, onChoose }: DetailsCardProps) {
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
      <ProjectPicker service={service} duration={duration} isPaying={isPaying} onChoose={onChoose} />
      {rows.map((row) => (
        <DetailRow key={row.label} {...row} />
      ))}
      <View style={styles.sum}>
        <DetailRow label="应付总额" value={total} />
      </View>
    </Card>
  );
}

type ProjectPickerProps = Pick<DetailsCardProps, 'service' | 'isPaying' | 'onChoose'> & { duration: string };

function ProjectPicker({ service: { tabs, game_title }, duration, isPaying, onChoose }: ProjectPickerProps) {
  const [isOpen, setIsOpen] = useState(false);
  const project = tabs.find(({ active }) => active)?.label ?? game_title;
  const row = <DetailRow label="服务项目" value={`${project}  ${duration}`.trim()} />;
  if (tabs.length < 2) return project ? row : null;

  function choose(id: string) {
    setIsOpen(false);
    onChoose(id);
  }

  return (
    <>
      <Press aria-expanded={isOpen} style={styles.row} onPress={() => setIsOpen(!isOpen)}>
        <View style={styles.wide}>{row}</View>
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} color={Dark.skin.muted} />
      </Press>
      {isOpen && (
        <View accessibilityRole="radiogroup">
          {tabs.map(({ id, label, active }, place) => (
            <Press
              key={place}
              accessibilityRole="radio"
              accessibilityLabel={label}
              aria-checked={active}
              disabled={isPaying}
              style={[styles.row, styles.project, active && styles.activeProject]}
              onPress={() => choose(id)}
            >
              <Text style={[texts.body, styles.wide]}>{label}</Text>
              {active && <Ionicons name="checkmark" size={18} color={Dark.skin.onSoft} />}
            </Press>
          ))}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wide: { flex: 1 },
  banner: { gap: 12, padding: 14, borderRadius: 16 },
  faint: { opacity: 0.25 },
  profile: { gap: 14 },
  portrait: { width: 120, height: 140, borderRadius: 14, backgroundColor: Dark.skin.soft },
  stats: { flexDirection: 'row', gap: 8 },
  stat: { flex: 1, alignItems: 'center', gap: 4 },
  tight: { gap: 3 },
  centred: { textAlign: 'center' },
  project: { height: 44, paddingHorizontal: 12, borderRadius: 12 },
  activeProject: { backgroundColor: Dark.skin.soft },
  sum: { paddingTop: 12, borderTopWidth: 1, borderColor: Dark.skin.line },
});
