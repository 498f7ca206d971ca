import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { asText } from '@/core/api/readers';
import { Dark } from '@/ui/kits';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { WrappedGrid } from '@/ui/page/wrapped-grid';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { type ServiceMoneyEntry, filterPrice } from '../price-entries';
import { texts } from '../texts';
import { type Picker, UNCHOSEN } from './application';
import { RequiredMark, Section } from './pieces';

type FieldPickerProps = Omit<Picker, 'name'> & { value: string; onSelect: (option: string) => void };

export function FieldPicker({ label, value, options, onSelect }: FieldPickerProps) {
  const [isOpen, setIsOpen] = useState(false);
  const hasOptions = options.length > 0;
  const shown = !hasOptions && value === UNCHOSEN ? `暂无可选择${label.replace('所在', '')}` : value;

  function select(option: string) {
    onSelect(option);
    setIsOpen(false);
  }

  return (
    <>
      <Press
        accessibilityLabel={`${label}，${shown}`}
        disabled={!hasOptions}
        style={[styles.row, styles.picker]}
        onPress={() => setIsOpen(true)}
      >
        <Text style={texts.body}>
          {label}
          <RequiredMark />
        </Text>
        <Text style={[value === UNCHOSEN ? texts.label : texts.body, styles.wide, styles.value]}>{shown}</Text>
        {hasOptions && <Ionicons name="chevron-down" size={16} color={Dark.skin.muted} />}
      </Press>
      <AppBottomDrawer visible={isOpen} title={label} maxHeight="70%" onClose={() => setIsOpen(false)}>
        <ScrollView accessibilityRole="radiogroup">
          {options.map((option, place) => (
            <Press
              key={place}
              accessibilityRole="radio"
              accessibilityLabel={option}
              aria-checked={option === value}
              style={[styles.row, styles.option]}
              onPress={() => select(option)}
            >
              <Text style={[texts.body, styles.wide]}>{option}</Text>
              {option === value && <Ionicons name="checkmark" size={18} color={Dark.skin.onSoft} />}
            </Press>
          ))}
        </ScrollView>
      </AppBottomDrawer>
    </>
  );
}

const CERTIFICATION_SAMPLE_INTROS = [
  ['#B98CFF', '人皮话多，精通各类密室逃脱，快来下单一起玩吧！'],
  ['#6FB8FF', '老板好，我是xxx，对电影和音乐有天赋，一起玩耍吧'],
  ['#53E6A5', '半技术，半娱乐，话嘎嘎多，嘎嘎能聊！'],
  ['#FFCF63', '我可以你熬夜，也可以劝你早睡，但最好的状态就是陪你开心！'],
  ['#FF9C6B', '活泼话多会聊天，不搞老板心态，能活跃气氛，希望能跟老板有一单。'],
  ['#FF8CC0', '人美声甜，有点小机器但不多，全能可补。打得过做你的保镖，打不过做你的好宝，性格嘎嘎好。'],
  ['#63E0F0', '做你的药包和第四背包，直接娱乐单，上分请谨慎，发挥不稳定。老板快选我！'],
] as const;

export function IntroSection({ value, onChange }: { value: string; onChange: (text: string) => void }) {
  const [isOpen, setIsOpen] = useState(false);

  function take(sentence: string) {
    onChange(sentence);
    setIsOpen(false);
  }

  return (
    <Section title="技能介绍" hint="一句话介绍自己帮助于展示">
      <View style={styles.row}>
        <Text style={[texts.support, styles.wide]}>不知道怎么写，可以直接套用一句</Text>
        <Dark.Button look="word" label="选择常用" onPress={() => setIsOpen(true)} />
      </View>
      <Dark.Field
        multiline
        accessibilityLabel="技能介绍"
        maxLength={200}
        placeholder="声音特点/擅长位置/KD,技术特点/娱乐/技术陪/聊天/唱歌等"
        value={value}
        onChangeText={onChange}
      />
      <AppBottomDrawer
        visible={isOpen}
        title="选择你喜欢的介绍"
        subtitle="点击卡片后会自动填入技能介绍"
        maxHeight="80%"
        onClose={() => setIsOpen(false)}
      >
        <ScrollView contentContainerStyle={styles.samples}>
          {CERTIFICATION_SAMPLE_INTROS.map(([color, sentence], place) => (
            <Press key={color} onPress={() => take(sentence)}>
              <LinearGradient colors={[`${color}2E`, `${color}0A`]} start={[0, 0]} end={[1, 1]} style={styles.sample}>
                <Text style={[texts.name, { color }]}>实例{place + 1}</Text>
                <Text style={texts.body}>{sentence}</Text>
              </LinearGradient>
            </Press>
          ))}
        </ScrollView>
      </AppBottomDrawer>
    </Section>
  );
}

type PriceSectionProps = { rows: ServiceMoneyEntry[]; onChange: (rows: ServiceMoneyEntry[]) => void };

export const PriceSection = ({ rows, onChange }: PriceSectionProps) => (
  <Section title="设置价格表" hint="价格填写 0，表示不提供该单位的服务">
    <WrappedGrid columns={2} gap={10}>
      {rows.map((row, place) => (
        <View key={place} style={[styles.row, styles.price]}>
          <View style={styles.wide}>
            <Dark.Field
              label={row.body}
              keyboardType="decimal-pad"
              placeholder="填写价格"
              value={asText(row.zhi)}
              onChangeText={(typed) =>
                onChange(rows.map((other) => (other === row ? { ...row, zhi: filterPrice(typed) } : other)))
              }
            />
          </View>
          <Text style={[texts.support, styles.unit]}>钻石</Text>
        </View>
      ))}
    </WrappedGrid>
  </Section>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wide: { flex: 1 },
  picker: Dark.fieldFrame,
  value: { textAlign: 'right' },
  option: { minHeight: 48 },
  price: { alignItems: 'flex-end' },
  unit: { lineHeight: 46 },
  samples: { gap: 10 },
  sample: { padding: 12, borderWidth: 1, borderColor: Dark.skin.line, borderRadius: 12 },
});
