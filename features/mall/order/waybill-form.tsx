import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, View } from 'react-native';

import { useStore } from '@/core/store';
import { Text } from '@/ui/text';

import { MallButton } from '../kit/button';
import { MALL_COLORS } from '../kit/tokens';
import { CompanyPicker } from './carrier-picker';
import type { OrderPage } from './order-page';
import { outside } from './outside';
import { Field, Warning, shared } from './pieces';
import { OTHER_CARRIER, createWaybill } from './waybill';

/** Belongs to one return: give it the after-sale's id as its key. */
export function WaybillForm({ page }: { page: OrderPage }) {
  const [waybill] = useState(() => createWaybill(page, outside));
  const { carrier, otherName, trackingNo, error } = useStore(waybill);
  const isSending = useStore(page.deeds).running === 'sending back';
  const [isPicking, setIsPicking] = useState(false);

  return (
    <View style={shared.stack}>
      <Text style={shared.hint}>寄回运费由买家承担，请按平台审核通过的地址寄回商品。</Text>
      <Text style={shared.subtitle}>退货承运公司（必选）</Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="选择退货承运公司"
        disabled={isSending}
        style={[shared.field, shared.row]}
        onPress={() => setIsPicking(true)}
      >
        <Text numberOfLines={1} style={[carrier ? shared.body : shared.label, shared.grow]}>
          {carrier?.name ?? '请选择承运公司'}
        </Text>
        <Ionicons name="chevron-down" size={16} color={MALL_COLORS.muted} />
      </Pressable>
      {carrier === OTHER_CARRIER && (
        <>
          <Warning>其他承运仅手工登记，未接入轨迹查询。</Warning>
          <Field
            accessibilityLabel="其他退货承运公司名称"
            placeholder="填写其他承运公司名称"
            maxLength={80}
            readOnly={isSending}
            value={otherName}
            onChangeText={(text) => waybill.edit({ otherName: text })}
          />
        </>
      )}
      {!!carrier?.code && <Text style={shared.hint}>已接入轨迹查询；物流签收后仍需平台验收。</Text>}
      <Text style={shared.subtitle}>退货运单号（必填）</Text>
      <Field
        accessibilityLabel="退货运单号"
        placeholder="填写完整退货运单号"
        autoCorrect={false}
        maxLength={100}
        readOnly={isSending}
        value={trackingNo}
        onChangeText={(text) => waybill.edit({ trackingNo: text })}
      />
      {!!error && <Warning>{error}</Warning>}
      <MallButton
        title={isSending ? '提交中…' : '提交退货物流'}
        disabled={isSending}
        onPress={waybill.submitReturnShipping}
      />
      <CompanyPicker
        visible={isPicking}
        chosen={carrier}
        onChoose={(chosen) => {
          waybill.selectReturnCompany(chosen);
          setIsPicking(false);
        }}
        onClose={() => setIsPicking(false)}
      />
    </View>
  );
}
