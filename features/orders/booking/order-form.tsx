import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppTextInput } from '@/ui/controls/text-input';
import { Dark } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { texts } from '../texts';
import { Card } from './pieces';
import type { GameServiceInfo } from './service-info';
import { IN_PERSON, type OrderForm, findChosenPrice, formatPrice, readCount } from './settlement';

/** Longer numbers are no longer exact. */
const MOST_DIGITS = 15;

type OrderFormCardProps = {
  service: GameServiceInfo;
  form: OrderForm;
  /** What would be changed now is not in the order that is being paid. */
  isPaying: boolean;
  onChange: (change: Partial<OrderForm>) => void;
};

export function OrderFormCard({ service, form, isPaying, onChange }: OrderFormCardProps) {
  const chosen = findChosenPrice(service, form.choice);
  return (
    <Card title="下单信息">
      {chosen ? (
        <View accessibilityRole="radiogroup" style={styles.chips}>
          {service.prices.map((offer, place) => (
            <Press
              key={place}
              accessibilityRole="radio"
              aria-checked={offer === chosen}
              disabled={isPaying}
              style={[styles.chip, offer === chosen && styles.chosenChip]}
              onPress={() => onChange({ choice: { ...offer, serviceId: service.id } })}
            >
              <Text style={texts.body}>{offer.unit}</Text>
              <Text style={[texts.support, texts.price]}>{formatPrice(offer.price)} 钻石</Text>
            </Press>
          ))}
        </View>
      ) : (
        <Dark.ErrorLine text="暂无可下单价格" />
      )}
      <View style={styles.row}>
        <Text style={[texts.label, styles.wide]}>购买数量</Text>
        <Step
          label="减少数量"
          icon="remove"
          disabled={isPaying}
          onPress={() => onChange({ count: Math.max(1, form.count - 1) })}
        />
        <AppTextInput
          selectTextOnFocus
          accessibilityLabel="购买数量"
          keyboardType="number-pad"
          maxLength={MOST_DIGITS}
          editable={!isPaying}
          value={String(form.count)}
          style={[texts.body, styles.count]}
          onChangeText={(typed) => onChange({ count: readCount(typed) })}
        />
        <Step label="增加数量" icon="add" disabled={isPaying} onPress={() => onChange({ count: form.count + 1 })} />
      </View>
      {service.type === IN_PERSON && (
        <>
          <Field
            label="预约时间"
            placeholder="YYYY-MM-DD HH:mm"
            value={form.time}
            editable={!isPaying}
            onChangeText={(time) => onChange({ time })}
          />
          <Field
            label="见面地址"
            placeholder="请填写地址"
            value={form.address}
            editable={!isPaying}
            onChangeText={(address) => onChange({ address })}
          />
        </>
      )}
      <Field
        multiline
        label="备注"
        placeholder="如有特殊需求，请填写备注"
        value={form.remark}
        editable={!isPaying}
        onChangeText={(remark) => onChange({ remark })}
      />
      {!!service.order_keys && <Text style={texts.support}>{service.order_keys}</Text>}
    </Card>
  );
}

type StepProps = { label: string; icon: 'add' | 'remove'; disabled: boolean; onPress: () => void };

const Step = ({ label, icon, ...press }: StepProps) => (
  <Press accessibilityLabel={label} hitSlop={4} style={styles.step} {...press}>
    <Ionicons name={icon} size={18} color={Dark.skin.text} />
  </Press>
);

/** The kit's, with a label of this page's type scale. */
const Field = ({ label, ...input }: ComponentProps<typeof Dark.Field>) => (
  <View style={styles.field}>
    <Text style={texts.label}>{label}</Text>
    <Dark.Field {...input} accessibilityLabel={label} style={[texts.body, input.multiline && styles.lines]} />
  </View>
);

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    minWidth: 92,
    alignItems: 'center',
    padding: 8,
    borderWidth: 1,
    borderColor: Dark.skin.line,
    borderRadius: 12,
  },
  chosenChip: { borderColor: Dark.skin.onSoft, backgroundColor: Dark.skin.soft },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wide: { flex: 1 },
  step: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: Dark.skin.soft,
  },
  count: { width: 56, height: 36, padding: 0, textAlign: 'center' },
  field: { gap: 6 },
  lines: { minHeight: 72 },
});
