import { memo, useCallback } from 'react';
import { View } from 'react-native';

import { asNumber } from '@/core/api/readers';
import { type Store, useStore } from '@/core/store';
import { IconButton } from '@/features/home-netbar/panel-pieces';
import { NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS, uploadPublicPicture } from '@/features/home-netbar/public-picture';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { tellFailure } from '@/shell/access/failures';
import { Home } from '@/ui/kits';
import { useUploads } from '@/ui/media/use-uploads';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';

import { EMPTY_NETBAR_PRIZE, MOST_PRIZES, type NetbarPrizeForm, validateNetbarPoolDraft } from './draft';
import { PrizeImage } from './pieces';
import { prizeImageForDraft } from './pool';
import type { PoolDesk } from './use-pool';

type PrizeField = Exclude<keyof NetbarPrizeForm, 'id'>;

type PoolEditorProps = { desk: PoolDesk; forms: Store<NetbarPrizeForm[]>; onClose: () => void };

export function PoolEditor({ desk, forms, onClose }: PoolEditorProps) {
  const prizes = useStore(forms);
  const [isUploading, upload] = useUploads(tellFailure);
  const isLocked = desk.isLocked || isUploading;
  const percent = prizes.reduce((sum, { probability }) => sum + asNumber(probability), 0);

  const chooseImage = useCallback(
    (index: number) =>
      upload({
        options: NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS,
        send: uploadPublicPicture,
        take: (image) => patch(forms, index, 'image', image),
        done: '图片已上传',
        failed: '图片上传失败，请稍后重试',
      }),
    [forms, upload],
  );

  async function save() {
    const draft = validateNetbarPoolDraft(prizes.map((form) => ({ ...form, image: prizeImageForDraft(form.image) })));
    if ('error' in draft) return showAppToast({ type: 'error', message: draft.error });
    if (await desk.save(draft.prizes)) onClose();
  }

  return (
    <>
      <View style={look.heading}>
        <Text accessibilityRole="header" style={look.label}>
          编辑奖池
        </Text>
        <Home.Tag text={`${percent.toFixed(2)}% 已配置`} />
      </View>
      {prizes.map((form, index) => (
        <PrizeForm
          key={index}
          forms={forms}
          form={form}
          index={index}
          isLocked={isLocked}
          onChooseImage={chooseImage}
        />
      ))}
      <Home.Button
        look="soft"
        label="添加奖品"
        disabled={isLocked || prizes.length >= MOST_PRIZES}
        onPress={() => forms.set([...prizes, { ...EMPTY_NETBAR_PRIZE }])}
      />
      <View style={look.row}>
        <Home.Button
          label="保存草稿"
          busy={desk.running === 'save'}
          disabled={isLocked}
          style={look.grow}
          onPress={save}
        />
        <Home.Button look="soft" label="取消" disabled={isLocked} onPress={onClose} />
      </View>
    </>
  );
}

const patch = (forms: Store<NetbarPrizeForm[]>, index: number, field: PrizeField, value: string) =>
  forms.set(forms.get().map((form, at) => (at === index ? { ...form, [field]: value } : form)));

type PrizeFormProps = {
  forms: Store<NetbarPrizeForm[]>;
  form: NetbarPrizeForm;
  index: number;
  isLocked: boolean;
  onChooseImage: (index: number) => void;
};

/** A key press draws the form that it is typed into, not all of them. */
const PrizeForm = memo(function PrizeForm({ forms, form, index, isLocked, onChooseImage }: PrizeFormProps) {
  const position = index + 1;

  const field = (name: PrizeField, label: string, keyboardType?: 'decimal-pad' | 'number-pad') => (
    <View style={keyboardType && look.grow}>
      <Home.Field
        label={label}
        accessibilityLabel={label + position}
        editable={!isLocked}
        keyboardType={keyboardType}
        value={form[name]}
        onChangeText={(text) => patch(forms, index, name, text)}
      />
    </View>
  );

  return (
    <Home.Card>
      <View style={look.row}>
        <PrizeImage image={form.image} />
        <Text style={[look.label, look.grow]}>{`奖品 ${position}`}</Text>
        <Home.Button
          look="word"
          label={form.image ? '更换图片' : '上传图片'}
          disabled={isLocked}
          onPress={() => onChooseImage(index)}
        />
        <IconButton
          icon="trash-can-outline"
          label={`删除奖品${position}`}
          disabled={isLocked}
          onPress={() => forms.set(forms.get().filter((_, at) => at !== index))}
        />
      </View>
      {field('name', '奖品名称')}
      {field('content', '兑换内容')}
      {field('conditions', '使用条件（可不填）')}
      <View style={look.row}>
        {field('probability', '初始中奖概率（%）', 'decimal-pad')}
        {!form.id && field('initialStock', '初始库存', 'number-pad')}
      </View>
    </Home.Card>
  );
});
