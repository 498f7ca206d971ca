import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { formatAdministrativeRegion } from '@/core/api/regions';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MallCard } from '../kit/card';
import { MALL_COLORS, Mall, look } from '../kit/tokens';
import type { CheckedAddress } from './address-book';

type AddressCardProps = { address: CheckedAddress | undefined; disabled: boolean; onPress: () => void };

const placeOf = (address: CheckedAddress) => `${formatAdministrativeRegion(address)} ${address.detail_address}`;

/** That of an order on its way doesn't pale. */
const READABLE = { pressed: { opacity: 0.82 }, disabled: {} };

/** Where the goods will go, and the way into the address book. */
export function AddressCard({ address, disabled, onPress }: AddressCardProps) {
  return (
    <Press
      accessibilityLabel="选择或管理收货地址"
      description={address && `${address.receiver_name}，${placeOf(address)}`}
      disabled={disabled}
      states={READABLE}
      onPress={onPress}
    >
      <MallCard style={styles.card}>
        <View style={look.disc}>
          <Ionicons name={address ? 'location-outline' : 'add'} size={21} color={MALL_COLORS.primary} />
        </View>
        {address ? (
          <AddressLines address={address} />
        ) : (
          <View style={styles.lines}>
            <Text style={styles.name}>添加收货地址</Text>
            <Text style={look.note}>平台包邮，收货地区需符合配送范围</Text>
          </View>
        )}
        <Ionicons name="chevron-forward" size={18} color={MALL_COLORS.muted} />
      </MallCard>
    </Press>
  );
}

export function AddressLines({ address }: { address: CheckedAddress }) {
  return (
    <View style={styles.lines}>
      <View style={styles.receiver}>
        <Text style={styles.name}>{address.receiver_name}</Text>
        <Text style={look.note}>{address.mobile}</Text>
        {address.is_default && <Mall.Tag text="默认" />}
      </View>
      <Text style={look.note}>{placeOf(address)}</Text>
      {!address.region_valid && <Mall.ErrorLine text={address.region_error} />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { flex: 1, gap: 4 },
  receiver: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  name: { ...TEXT.title, flexShrink: 1, color: MALL_COLORS.ink, fontWeight: '700' },
});
