import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { formatAdministrativeRegion } from '@/core/api/regions';
import { useStore } from '@/core/store';
import { AppSwitch } from '@/ui/controls/switch';
import { AppTextInput } from '@/ui/controls/text-input';
import { Text } from '@/ui/text';

import { MallButton } from '../kit/button';
import { MALL_COLORS } from '../kit/tokens';
import type { AddressBook } from './address-book';
import { cleanMobile } from './address-form';

const PLACEHOLDER_COLOR = '#9A90AE';

export function AddressEditor({ book }: { book: AddressBook }) {
  const { form, formError } = useStore(book);
  const isBusy = useStore(book.deeds).running !== null;
  return (
    <>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.fields}
      >
        <TextField
          label="收货人"
          accessibilityLabel="收货人姓名"
          placeholder="请输入收货人姓名"
          maxLength={30}
          value={form.receiver_name}
          onChangeText={(receiver_name) => book.editForm({ receiver_name })}
        />
        <TextField
          label="手机号"
          accessibilityLabel="收货手机号"
          placeholder="请输入 11 位手机号"
          keyboardType="phone-pad"
          value={form.mobile}
          onChangeText={(typed) => book.editForm({ mobile: cleanMobile(typed) })}
        />
        <Field label="所在地区">
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="选择收货地区"
            style={[styles.box, styles.row]}
            onPress={book.openRegionPicker}
          >
            <Text style={[styles.value, styles.fill, !form.province_code && styles.placeholder]}>
              {form.province_code ? formatAdministrativeRegion(form, ' / ') : '选择省、市、区'}
            </Text>
            <Ionicons name="chevron-forward" size={18} color={MALL_COLORS.muted} />
          </Pressable>
        </Field>
        <TextField
          multiline
          label="详细地址"
          accessibilityLabel="详细地址"
          placeholder="街道、楼栋、门牌号"
          maxLength={200}
          value={form.detail_address}
          onChangeText={(detail_address) => book.editForm({ detail_address })}
        />
        <View style={styles.row}>
          <View style={styles.fill}>
            <Text style={styles.label}>设为默认地址</Text>
            <Text style={styles.hint}>下次结算时优先使用此地址</Text>
          </View>
          <AppSwitch
            accessibilityLabel="设为默认地址"
            value={form.is_default}
            trackColor={{ false: '#D9D2E8', true: MALL_COLORS.primary }}
            onValueChange={(is_default) => book.editForm({ is_default })}
          />
        </View>
      </ScrollView>
      {!!formError && (
        <Text accessibilityRole="alert" style={styles.error}>
          {formError}
        </Text>
      )}
      <MallButton title="保存地址" disabled={isBusy} onPress={book.submitAddress} />
    </>
  );
}

function Field({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{label}</Text>
      {children}
    </View>
  );
}

function TextField({ label, ...input }: { label: string } & ComponentProps<typeof AppTextInput>) {
  return (
    <Field label={label}>
      <AppTextInput
        {...input}
        placeholderTextColor={PLACEHOLDER_COLOR}
        style={[styles.box, styles.value, input.multiline && styles.tall]}
      />
    </Field>
  );
}

const styles = StyleSheet.create({
  fields: { gap: 14, paddingBottom: 6 },
  field: { gap: 6 },
  label: { color: MALL_COLORS.ink, fontSize: 14, lineHeight: 20, fontWeight: '600' },
  hint: { color: MALL_COLORS.muted, fontSize: 12, lineHeight: 18 },
  box: {
    minHeight: 46,
    paddingVertical: 11,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: MALL_COLORS.line,
    borderRadius: 12,
    backgroundColor: MALL_COLORS.background,
  },
  tall: { minHeight: 84, maxHeight: 132, textAlignVertical: 'top' },
  value: { color: MALL_COLORS.ink, fontSize: 15 },
  placeholder: { color: PLACEHOLDER_COLOR },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  fill: { flex: 1 },
  error: { color: MALL_COLORS.warning, fontSize: 13, lineHeight: 19 },
});
