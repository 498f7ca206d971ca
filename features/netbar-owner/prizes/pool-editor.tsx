import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { asNumber } from '@/core/api/readers';
import { useStore } from '@/core/store';
import { MOST_PRIZES, type NetbarPrizeForm } from '@/features/home-netbar/lottery-rules';
import { netbarLotteryStyles } from '@/features/home-netbar/lottery-styles';
import { PanelButton } from '@/features/home-netbar/panel-button';
import { IconButton } from '@/features/home-netbar/panel-pieces';
import { Pill } from '@/features/home-netbar/pill';
import { Text } from '@/ui/text';

import { FormInput } from '../form-pieces';
import { OwnerCard } from '../panel';
import type { Desk, PrizeField } from './desk';
import { PrizeImage, prizeStyles } from './pieces';

export function PoolEditor({ desk, isLocked }: { desk: Desk; isLocked: boolean }) {
  const forms = useStore(desk.forms);
  const percent = forms.reduce((sum, { probability }) => sum + asNumber(probability), 0);
  return (
    <>
      <View style={netbarLotteryStyles.heading}>
        <Text accessibilityRole="header" style={netbarLotteryStyles.label}>
          编辑奖池
        </Text>
        <Pill tone="violet" text={`${percent.toFixed(2)}% 已配置`} />
      </View>
      {forms.map((form, index) => (
        <PrizeForm key={index} desk={desk} form={form} index={index} isLocked={isLocked} />
      ))}
      <PanelButton label="添加奖品" disabled={isLocked || forms.length >= MOST_PRIZES} onPress={desk.addPrize} />
      <View style={prizeStyles.row}>
        <PanelButton look="main" label="保存草稿" disabled={isLocked} style={prizeStyles.grow} onPress={desk.save} />
        <PanelButton label="取消" disabled={isLocked} onPress={() => desk.isEditing.set(false)} />
      </View>
    </>
  );
}

type PrizeFormProps = { desk: Desk; form: NetbarPrizeForm; index: number; isLocked: boolean };

const PrizeForm = memo(function PrizeForm({ desk, form, index, isLocked }: PrizeFormProps) {
  const position = index + 1;

  const field = (name: PrizeField, label: string, keyboardType?: 'decimal-pad' | 'number-pad') => (
    <View style={[styles.field, keyboardType && prizeStyles.grow]}>
      <Text style={netbarLotteryStyles.note}>{label}</Text>
      <FormInput
        accessibilityLabel={label + position}
        editable={!isLocked}
        keyboardType={keyboardType}
        value={form[name]}
        onChangeText={(text) => desk.patch(index, name, text)}
      />
    </View>
  );

  return (
    <OwnerCard>
      <View style={prizeStyles.row}>
        <PrizeImage image={form.image} />
        <Text style={[netbarLotteryStyles.label, prizeStyles.grow]}>{`奖品 ${position}`}</Text>
        <PanelButton
          look="link"
          label={form.image ? '更换图片' : '上传图片'}
          disabled={isLocked}
          onPress={() => desk.chooseImage(index)}
        />
        <IconButton
          icon="trash-can-outline"
          label={`删除奖品${position}`}
          disabled={isLocked}
          onPress={() => desk.removePrize(index)}
        />
      </View>
      {field('name', '奖品名称')}
      {field('content', '兑换内容')}
      {field('conditions', '使用条件（可不填）')}
      <View style={prizeStyles.row}>
        {field('probability', '初始中奖概率（%）', 'decimal-pad')}
        {!form.id && field('initialStock', '初始库存', 'number-pad')}
      </View>
    </OwnerCard>
  );
});

const styles = StyleSheet.create({
  field: { gap: 4 },
});
