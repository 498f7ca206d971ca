import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { asText } from '@/core/api/readers';
import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import { WrappedGrid } from '@/features/companions/wrapped-grid';
import { AppTextInput } from '@/ui/controls/text-input';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { Text } from '@/ui/text';

import { type ServiceMoneyEntry, filterPrice } from '../prices';
import { shared } from '../styles';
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
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${label}，${shown}`}
        disabled={!hasOptions}
        style={[shared.box, shared.row]}
        onPress={() => setIsOpen(true)}
      >
        <Text style={shared.body}>
          {label}
          <RequiredMark />
        </Text>
        <Text style={[shared.body, shared.wide, styles.value, value === UNCHOSEN && styles.grey]}>{shown}</Text>
        {hasOptions && <Ionicons name="chevron-down" size={16} color={COLORS.muted} />}
      </Pressable>
      <AppBottomDrawer visible={isOpen} title={label} maxHeight="70%" onClose={() => setIsOpen(false)}>
        <ScrollView>
          {options.map((option, place) => (
            <Pressable
              key={place}
              accessibilityRole="radio"
              accessibilityLabel={option}
              aria-checked={option === value}
              style={[shared.row, styles.option]}
              onPress={() => select(option)}
            >
              <Text style={[shared.body, shared.wide]}>{option}</Text>
              {option === value && <Ionicons name="checkmark" size={18} color={COLORS.accent} />}
            </Pressable>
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
      <View style={shared.row}>
        <Text style={[shared.support, shared.wide]}>不知道怎么写，可以直接套用一句</Text>
        <Pressable accessibilityRole="button" hitSlop={12} onPress={() => setIsOpen(true)}>
          <Text style={[shared.body, styles.link]}>选择常用</Text>
        </Pressable>
      </View>
      <AppTextInput
        multiline
        accessibilityLabel="技能介绍"
        maxLength={200}
        placeholder="声音特点/擅长位置/KD,技术特点/娱乐/技术陪/聊天/唱歌等"
        placeholderTextColor={COLORS.muted}
        value={value}
        style={[shared.box, shared.body, styles.intro]}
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
            <Pressable key={color} accessibilityRole="button" onPress={() => take(sentence)}>
              <LinearGradient colors={[`${color}2E`, `${color}0A`]} start={[0, 0]} end={[1, 1]} style={shared.box}>
                <Text style={[shared.strong, { color }]}>实例{place + 1}</Text>
                <Text style={shared.body}>{sentence}</Text>
              </LinearGradient>
            </Pressable>
          ))}
        </ScrollView>
      </AppBottomDrawer>
    </Section>
  );
}

export const PriceSection = ({
  rows,
  onChange,
}: {
  rows: ServiceMoneyEntry[];
  onChange: (rows: ServiceMoneyEntry[]) => void;
}) => (
  <Section title="设置价格表" hint="价格填写 0，表示不提供该单位的服务">
    <WrappedGrid columns={2} gap={10}>
      {rows.map((row, place) => (
        <View key={place} style={shared.box}>
          <Text numberOfLines={1} style={shared.support}>
            {row.body}
          </Text>
          <View style={shared.row}>
            <AppTextInput
              accessibilityLabel={row.body}
              keyboardType="decimal-pad"
              placeholder="填写价格"
              placeholderTextColor={COLORS.muted}
              value={asText(row.zhi)}
              style={[shared.body, shared.wide, styles.price]}
              onChangeText={(typed) =>
                onChange(rows.map((other) => (other === row ? { ...row, zhi: filterPrice(typed) } : other)))
              }
            />
            <Text style={shared.support}>元</Text>
          </View>
        </View>
      ))}
    </WrappedGrid>
  </Section>
);

const styles = StyleSheet.create({
  value: { textAlign: 'right' },
  grey: { color: COLORS.muted },
  link: { color: COLORS.accent, fontWeight: '700' },
  option: { minHeight: 48 },
  intro: { height: 96, textAlignVertical: 'top' },
  samples: { gap: 10 },
  price: { height: 32, padding: 0 },
});
