import { usePart } from '@/core/store';

import { MallSheet } from '../kit/sheet';
import type { AddressBook, AddressBookState } from './address-book';
import { AddressEditor } from './address-editor';
import { AddressPicker } from './address-picker';
import { RegionPicker } from './region-picker';

const REGION_TITLES = { province: '选择省份', city: '选择城市', district: '选择区县' };

const SHEETS = {
  picker: { Content: AddressPicker, closeLabel: '关闭地址选择', titleOf: () => '选择收货地址' },
  editor: {
    Content: AddressEditor,
    closeLabel: '关闭地址表单',
    titleOf: ({ form }: AddressBookState) => (form.id === undefined ? '新增收货地址' : '编辑收货地址'),
  },
  regions: {
    Content: RegionPicker,
    closeLabel: '关闭地区选择',
    titleOf: ({ level }: AddressBookState) => REGION_TITLES[level],
  },
};

/** The three sheets take turns in one window, so that the system's back closes only the one on top. */
export function AddressSheets({ book }: { book: AddressBook }) {
  const sheet = usePart(book, (state) => state.sheet);
  const { Content, closeLabel, titleOf } = SHEETS[sheet ?? 'picker'];
  const title = usePart(book, titleOf);
  return (
    <MallSheet visible={!!sheet} title={title} closeAccessibilityLabel={closeLabel} onClose={book.closeAddressModal}>
      <Content book={book} />
    </MallSheet>
  );
}
