import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import { formatAdministrativeRegion } from '@/core/api/regions';
import { Text } from '@/ui/text';

import { MallCard } from '../kit/card';
import { MALL_COLORS } from '../kit/tokens';
import type { CheckedAddress } from './address-book';

type AddressCardProps = { address: CheckedAddress | undefined; disabled: boolean; onPress: () => void };

/** Where the goods will go, and the way into the address book. */
export function AddressCard({ address, disabled, onPress }: AddressCardProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="选择或管理收货地址"
      disabled={disabled}
      style={({ pressed }) => pressed && styles.pressed}
      onPress={onPress}
    >
      <MallCard style={styles.card}>
        <View style={styles.disc}>
          <Ionicons name={address ? 'location-outline' : 'add'} size={21} color={MALL_COLORS.primary} />
        </View>
        {address ? (
          <AddressLines address={address} />
        ) : (
          <View style={styles.lines}>
            <Text style={styles.name}>添加收货地址</Text>
            <Text style={styles.plain}>平台包邮，收货地区需符合配送范围</Text>
          </View>
        )}
        <Ionicons name="chevron-forward" size={18} color={disabled ? MALL_COLORS.line : MALL_COLORS.muted} />
      </MallCard>
    </Pressable>
  );
}

export function AddressLines({ address }: { address: CheckedAddress }) {
  return (
    <View style={styles.lines}>
      <View style={styles.receiver}>
        <Text style={styles.name}>{address.receiver_name}</Text>
        <Text style={styles.plain}>{address.mobile}</Text>
        {address.is_default && <Text style={styles.badge}>默认</Text>}
      </View>
      <Text style={styles.plain}>
        {formatAdministrativeRegion(address)} {address.detail_address}
      </Text>
      {!address.region_valid && (
        <Text accessibilityRole="alert" style={styles.warning}>
          {address.region_error}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  pressed: { opacity: 0.82 },
  disc: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: MALL_COLORS.primarySoft,
  },
  lines: { flex: 1, gap: 4 },
  receiver: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  name: { flexShrink: 1, color: MALL_COLORS.ink, fontSize: 16, lineHeight: 22, fontWeight: '700' },
  plain: { color: MALL_COLORS.muted, fontSize: 13, lineHeight: 20 },
  badge: {
    paddingHorizontal: 6,
    borderRadius: 6,
    backgroundColor: MALL_COLORS.primarySoft,
    color: MALL_COLORS.primary,
    fontSize: 11,
    lineHeight: 18,
    fontWeight: '700',
  },
  warning: { color: MALL_COLORS.warning, fontSize: 12, lineHeight: 18 },
});
