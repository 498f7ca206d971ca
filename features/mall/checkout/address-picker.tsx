import { ScrollView, StyleSheet, View } from 'react-native';

import { usePart, useStore } from '@/core/store';
import { createButton } from '@/ui/skinned/button';
import { Press } from '@/ui/skinned/press';

import { MallButton } from '../kit/button';
import { MallCard } from '../kit/card';
import { MALL_COLORS, Mall } from '../kit/tokens';
import { type AddressBook, addressesOf } from './address-book';
import { AddressLines } from './address-card';

const DeleteButton = createButton({ ...Mall.skin, onSoft: Mall.skin.danger });

export function AddressPicker({ book }: { book: AddressBook }) {
  const { addresses, selected } = usePart(book.page, addressesOf);
  const isBusy = useStore(book.deeds).running !== null;
  return (
    <>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.list}>
        {addresses.map((address, place) => (
          <MallCard key={place} style={[styles.card, address === selected && styles.selected]}>
            <Press
              accessibilityRole="radio"
              aria-checked={address === selected}
              style={styles.choice}
              onPress={() => book.selectAddress(address)}
            >
              <AddressLines address={address} />
              <Mall.Tick isOn={address === selected} />
            </Press>
            <View style={styles.actions}>
              {!address.is_default && (
                <Mall.Button look="word" label="设为默认" disabled={isBusy} onPress={() => book.makeDefault(address)} />
              )}
              <Mall.Button look="word" label="编辑" disabled={isBusy} onPress={() => book.openAddressEditor(address)} />
              <DeleteButton
                look="word"
                label="删除"
                disabled={isBusy}
                onPress={() => book.confirmRemoveAddress(address)}
              />
            </View>
          </MallCard>
        ))}
      </ScrollView>
      <MallButton
        title="新增收货地址"
        variant="secondary"
        icon="plus"
        disabled={isBusy}
        onPress={book.openAddressEditor}
      />
    </>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  card: { gap: 0, paddingVertical: 0, paddingHorizontal: 14, borderWidth: 1.5 },
  selected: { borderColor: MALL_COLORS.primary },
  choice: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 12 },
  actions: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: 24,
    paddingVertical: 10,
    borderTopWidth: 1,
    borderTopColor: MALL_COLORS.line,
  },
});
