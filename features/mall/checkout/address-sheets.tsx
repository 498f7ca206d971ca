import { Fragment } from 'react';

import { useStore } from '@/core/store';

import { MallSheet } from '../kit/sheet';
import type { AddressBook } from './address-book';
import { renderAddressEditor } from './address-editor';
import { renderAddressPicker } from './address-picker';
import { renderRegionPicker } from './region-picker';

const REGION_TITLES = { province: '选择省份', city: '选择城市', district: '选择区县' };

/** The three sheets take turns in one window, so that the system's back closes only the one on top. */
export function AddressSheets({ book }: { book: AddressBook }) {
  const state = useStore(book);
  const { sheet, level, form } = state;
  const { title, closeLabel, render } = {
    picker: { title: '选择收货地址', closeLabel: '关闭地址选择', render: renderAddressPicker },
    editor: {
      title: form.id === undefined ? '新增收货地址' : '编辑收货地址',
      closeLabel: '关闭地址表单',
      render: renderAddressEditor,
    },
    regions: { title: REGION_TITLES[level], closeLabel: '关闭地区选择', render: renderRegionPicker },
  }[sheet ?? 'picker'];

  return (
    <MallSheet visible={!!sheet} title={title} closeAccessibilityLabel={closeLabel} onClose={book.closeAddressModal}>
      <Fragment key={sheet}>{render(book, state)}</Fragment>
    </MallSheet>
  );
}
