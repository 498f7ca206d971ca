import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { MallButton } from '../kit/button';
import { MALL_COLORS, Mall, look } from '../kit/tokens';
import { CompanyPicker } from './carrier-picker';
import type { OrderPage } from './order-page';
import { outside } from './outside';
import { OTHER_CARRIER, createWaybill } from './waybill';

/** Belongs to one return: give it the after-sale's id as its key. */
export function WaybillForm({ page }: { page: OrderPage }) {
  const [waybill] = useState(() => createWaybill(page, outside));
  const { carrier, otherName, trackingNo, error } = useStore(waybill);
  const isSending = useStore(page.deeds).running === 'sending back';
  const [isPicking, setIsPicking] = useState(false);
  const carrierName = carrier?.name ?? '请选择承运公司';

  return (
    <View style={styles.form}>
      <Text style={look.note}>寄回运费由买家承担，请按平台审核通过的地址寄回商品。</Text>
      <Text style={look.strong}>退货承运公司（必选）</Text>
      <Press
        accessibilityLabel="选择退货承运公司"
        description={carrierName}
        disabled={isSending}
        style={[look.field, look.row]}
        onPress={() => setIsPicking(true)}
      >
        <Text numberOfLines={1} style={[carrier ? look.body : look.label, look.fill]}>
          {carrierName}
        </Text>
        <Ionicons name="chevron-down" size={16} color={MALL_COLORS.muted} />
      </Press>
      {carrier === OTHER_CARRIER && (
        <>
          <Mall.ErrorLine text="其他承运仅手工登记，未接入轨迹查询。" />
          <Mall.Field
            accessibilityLabel="其他退货承运公司名称"
            placeholder="填写其他承运公司名称"
            maxLength={80}
            readOnly={isSending}
            value={otherName}
            onChangeText={(text) => waybill.edit({ otherName: text })}
          />
        </>
      )}
      {!!carrier?.code && <Text style={look.note}>已接入轨迹查询；物流签收后仍需平台验收。</Text>}
      <Mall.Field
        label="退货运单号（必填）"
        accessibilityLabel="退货运单号"
        placeholder="填写完整退货运单号"
        autoCorrect={false}
        maxLength={100}
        readOnly={isSending}
        value={trackingNo}
        onChangeText={(text) => waybill.edit({ trackingNo: text })}
      />
      <Mall.ErrorLine text={error} />
      <MallButton title="提交退货物流" busy={isSending && '提交中…'} onPress={waybill.submitReturnShipping} />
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

const styles = StyleSheet.create({
  form: { gap: 12 },
});
