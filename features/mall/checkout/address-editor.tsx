import Ionicons from '@expo/vector-icons/Ionicons';
import { ScrollView, StyleSheet, View } from 'react-native';

import { formatAdministrativeRegion } from '@/core/api/regions';
import { useStore } from '@/core/store';
import { AppSwitch } from '@/ui/controls/switch';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { MallButton } from '../kit/button';
import { MALL_COLORS, Mall, look } from '../kit/tokens';
import type { AddressBook } from './address-book';
import { cleanMobile } from './address-form';

export function AddressEditor({ book }: { book: AddressBook }) {
  const { form, formError } = useStore(book);
  const { running } = useStore(book.deeds);
  const region = form.province_code ? formatAdministrativeRegion(form, ' / ') : '选择省、市、区';
  return (
    <>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.fields}
      >
        <Mall.Field
          label="收货人"
          accessibilityLabel="收货人姓名"
          placeholder="请输入收货人姓名"
          maxLength={30}
          value={form.receiver_name}
          onChangeText={(receiver_name) => book.editForm({ receiver_name })}
        />
        <Mall.Field
          label="手机号"
          accessibilityLabel="收货手机号"
          placeholder="请输入 11 位手机号"
          keyboardType="phone-pad"
          value={form.mobile}
          onChangeText={(typed) => book.editForm({ mobile: cleanMobile(typed) })}
        />
        <View style={styles.region}>
          <Text style={look.strong}>所在地区</Text>
          <Press
            accessibilityLabel="选择收货地区"
            description={region}
            style={styles.box}
            onPress={book.openRegionPicker}
          >
            <Text style={[form.province_code ? look.body : look.label, look.fill]}>{region}</Text>
            <Ionicons name="chevron-forward" size={18} color={MALL_COLORS.muted} />
          </Press>
        </View>
        <Mall.Field
          multiline
          label="详细地址"
          placeholder="街道、楼栋、门牌号"
          maxLength={200}
          value={form.detail_address}
          style={styles.detail}
          onChangeText={(detail_address) => book.editForm({ detail_address })}
        />
        <View style={look.row}>
          <View style={look.fill}>
            <Text style={look.strong}>设为默认地址</Text>
            <Text style={look.small}>下次结算时优先使用此地址</Text>
          </View>
          <AppSwitch
            accessibilityLabel="设为默认地址"
            value={form.is_default}
            trackColor={{ false: '#D9D2E8', true: MALL_COLORS.primary }}
            onValueChange={(is_default) => book.editForm({ is_default })}
          />
        </View>
      </ScrollView>
      <Mall.ErrorLine text={formError} />
      <MallButton title="保存地址" busy={running === 'save'} disabled={!!running} onPress={book.submitAddress} />
    </>
  );
}

const styles = StyleSheet.create({
  fields: { gap: 14, paddingBottom: 6 },
  region: { gap: 6 },
  box: { ...look.row, ...look.field },
  detail: { minHeight: 84, maxHeight: 132 },
});
