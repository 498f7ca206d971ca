import type { NumberOrText } from '@/core/api/envelope';
import {
  type AdministrativeDistrict,
  type AdministrativeProvince,
  normalizeAdministrativeAddress,
} from '@/core/api/regions';
import { type Deed, type Deeds, type End, failureTitle } from '@/core/deeds';
import { type Load, failureText, lastFailure } from '@/core/loading/loader';
import { type Store, createStore, updaterOf } from '@/core/store';
import type { showSystemAlert } from '@/ui/overlay/system-alert';

import type * as api from '../api';
import type { MallAddress } from '../records';
import {
  EMPTY_ADDRESS_FORM,
  type MallAddressForm,
  type RegionLevel,
  chooseRegion,
  draftOf,
  firstOpenLevel,
  formOf,
  isSavedFrom,
} from './address-form';

export type AddressCalls = Pick<typeof api, 'saveMallAddress' | 'setMallDefaultAddress' | 'deleteMallAddress'>;

/** Held against today's catalogue of regions. */
export type CheckedAddress = ReturnType<typeof normalizeAdministrativeAddress<MallAddress>>;

export type Addresses = {
  addresses: CheckedAddress[];
  provinces: AdministrativeProvince[];
  /** Where the goods go. */
  selected?: CheckedAddress;
};

export function checkAddresses(list: MallAddress[], provinces: AdministrativeProvince[]): Addresses {
  const addresses = list.map((address) => normalizeAdministrativeAddress(provinces, address));
  return { addresses, provinces, selected: addresses.find(({ is_default }) => is_default) ?? addresses[0] };
}

const findById = ({ addresses }: Addresses, id: NumberOrText = '') =>
  addresses.find((address) => id !== '' && String(address.id) === String(id));

/** The selection outlives a reload, also one that was made while the list was on its way. */
export const keepSelected = <Page extends Addresses>(next: Page, held: Page): Page => ({
  ...next,
  selected: findById(next, held.selected?.id) ?? next.selected,
});

/** Each covers the one before it. */
type AddressSheet = 'picker' | 'editor' | 'regions';
const BENEATH = { picker: null, editor: 'picker', regions: 'editor' } as const;

export type AddressBookState = {
  sheet: AddressSheet | null;
  level: RegionLevel;
  form: MallAddressForm;
  formError: string;
};

type DeedName = 'save' | 'default' | 'remove';
export type AddressDeeds = Deeds<DeedName>;

type Means = {
  calls: AddressCalls;
  alert: typeof showSystemAlert;
  deeds: AddressDeeds;
  page: Pick<Store<Load<Addresses>>, 'get' | 'subscribe'>;
  select: (address: CheckedAddress) => void;
  /** While it is, the selected address stays as it is. */
  isLocked: () => boolean;
};

export type AddressBook = ReturnType<typeof createAddressBook>;

const NO_ADDRESSES: Addresses = { addresses: [], provinces: [] };
export const addressesOf = (load: Load<Addresses>) => (load.is === 'ready' ? load.data : NO_ADDRESSES);

const findNothing = () => undefined;

/** The three sheets in which the user's addresses are kept, and one of them is chosen. */
export function createAddressBook({ calls, alert, deeds, page, select, isLocked }: Means) {
  const state = createStore<AddressBookState>({
    sheet: null,
    level: 'province',
    form: EMPTY_ADDRESS_FORM,
    formError: '',
  });
  const update = updaterOf(state);
  let choices = 0;

  const onShow = () => addressesOf(page.get());
  /** After a deed the list could not be read: an id may stand for another place by now. */
  const isStale = () => lastFailure(page.get())?.step === 'quiet';

  /** Selects what the deed was about, unless the user has chosen an address since the press. */
  async function act<R, Ready>(name: DeedName, deed: Deed<R, Ready>, idOf?: (result?: R) => NumberOrText) {
    if (isLocked()) return null;
    const atPress = choices;
    const end = await deeds.run(name, deed);
    if (end?.is !== 'done') return end;
    const address = findById(onShow(), idOf?.(end.result));
    if (address && choices === atPress) select(address);
    if (end.isSeen && isStale()) alert('地址读取失败', failureText(page.get(), '请重试'));
    return end;
  }

  const orTell = (title: string) => (end: End | null) => {
    if (end?.isSeen && end.is !== 'done') alert(failureTitle(end, title), end.text);
  };

  /** What the form's last save has left in the list: the service takes no request id. */
  let findSaved: () => CheckedAddress | undefined = findNothing;

  function save() {
    const { form } = state.get();
    const { addresses, provinces } = onShow();
    const isNew = ({ id }: MallAddress) => !addresses.some((before) => before.id === id);
    // What an earlier press has left may have been typed on since.
    let findOwn: typeof findSaved = findNothing;
    return act(
      'save',
      {
        prepare: async () => draftOf(provinces, form),
        send: (draft) => {
          findSaved = findOwn = () =>
            onShow().addresses.find(
              (address) => isSavedFrom(draft, address) && (draft.id ? address.id === draft.id : isNew(address)),
            );
          return calls.saveMallAddress(draft);
        },
        isDone: () => !!findOwn(),
        failed: '地址保存失败，请检查后重试',
      },
      (id) => id || form.id || (findSaved()?.id ?? ''),
    );
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    page,
    deeds,
    isStale,

    openAddressPicker() {
      if (!isLocked()) update({ sheet: 'picker' });
    },

    /** Closes the sheet on top. */
    closeAddressModal() {
      const { sheet } = state.get();
      if (sheet) update({ sheet: BENEATH[sheet] });
    },

    closeSheets: () => update({ sheet: null }),

    selectAddress(address: CheckedAddress) {
      if (isLocked()) return;
      choices += 1;
      update({ sheet: null });
      select(address);
    },

    openAddressEditor(address?: MallAddress) {
      // The end of a save that is under way belongs to the form that is held.
      if (deeds.get().running !== null) return;
      findSaved = findNothing;
      update({ sheet: 'editor', ...formOf(onShow().provinces, address) });
    },

    editForm: (change: Partial<MallAddressForm>) => update({ form: { ...state.get().form, ...change } }),

    openRegionPicker() {
      if (onShow().provinces.length === 0) alert('地区信息暂不可用', '请稍后重试或联系平台客服');
      else update({ sheet: 'regions', level: firstOpenLevel(state.get().form) });
    },

    showLevel: (level: RegionLevel) => update({ level }),

    selectRegion(level: RegionLevel, entry: AdministrativeDistrict) {
      const { next, ...chosen } = chooseRegion(onShow().provinces, state.get().form, level, entry);
      update({ ...chosen, ...(next ? { level: next } : { sheet: 'editor' }) });
    },

    async submitAddress() {
      update({ formError: '' });
      const wasStale = isStale();
      let end = await save();
      // The editor hides the list in which the user should look for the address first, so that is done here.
      if (end?.is === 'refused' && (wasStale || findSaved()) && !isStale()) {
        const id = findSaved()?.id;
        if (id) update({ form: { ...state.get().form, id } });
        end = await save();
      }
      if (!end) return;
      if (end.is === 'done') update({ sheet: state.get().sheet && 'picker' });
      // An editor that was closed in the meantime comes back with the failure, and with what was typed.
      else update({ sheet: 'editor', formError: end.text });
    },

    makeDefault: ({ id }: MallAddress) =>
      act(
        'default',
        {
          send: () => calls.setMallDefaultAddress(id),
          isDone: () => !!findById(onShow(), id)?.is_default,
          failed: '请重试',
        },
        () => id,
      ).then(orTell('默认地址未更新')),

    confirmRemoveAddress: ({ id, receiver_name }: MallAddress) =>
      alert('删除收货地址', `确定删除“${receiver_name}”的地址吗？`, [
        { text: '取消', style: 'cancel' },
        {
          text: '删除',
          style: 'destructive',
          onPress: () =>
            void act('remove', {
              send: () => calls.deleteMallAddress(id),
              isDone: () => !findById(onShow(), id),
              failed: '请重试',
            }).then(orTell('地址未删除')),
        },
      ]),
  };
}
