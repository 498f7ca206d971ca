import { holdToAccount } from '@/core/account/guard';
import { wasRefused } from '@/core/api/api-error';
import {
  type AdministrativeDistrict,
  type AdministrativeProvince,
  normalizeAdministrativeAddress,
} from '@/core/api/regions';
import { errorText } from '@/core/errors';
import { createStore, updaterOf } from '@/core/store';
import type { showSystemAlert } from '@/ui/overlay/system-alert';

import type * as api from '../api';
import type { MallAddress, MallAddressDraft } from '../records';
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

export type AddressCalls = Pick<
  typeof api,
  'getMallAddresses' | 'saveMallAddress' | 'setMallDefaultAddress' | 'deleteMallAddress'
>;

/** Held against today's catalogue of regions. */
export type CheckedAddress = ReturnType<typeof normalizeAdministrativeAddress<MallAddress>>;

/** Each covers the one before it. */
export type AddressSheet = 'picker' | 'editor' | 'regions';
const BENEATH = { picker: null, editor: 'picker', regions: 'editor' } as const;

export type AddressBookState = {
  addresses: CheckedAddress[];
  provinces: AdministrativeProvince[];
  selected: CheckedAddress | undefined;
  /** A save, a new default or a removal is under way, or the reading of the list after it. */
  isBusy: boolean;
  /** A save was, or may have been, booked since the list was read: an id may stand for another place by now. */
  isStale: boolean;
  sheet: AddressSheet | null;
  level: RegionLevel;
  form: MallAddressForm;
  formError: string;
};

type Means = {
  calls: AddressCalls;
  alert: typeof showSystemAlert;
  /** While it is, the selected address stays as it is. */
  isLocked: () => boolean;
  /** Another address is selected, or the list was read anew. */
  onSelect: () => void;
};

/** A new address that was sent without an answer, and the addresses that were there before it. */
type Unanswered = { draft: MallAddressDraft; before: MallAddress[] };

export type AddressBook = ReturnType<typeof createAddressBook>;

/** The user's addresses, the one that the goods go to, and the three sheets in which they are kept. */
export function createAddressBook({ calls, alert, isLocked, onSelect }: Means) {
  const state = createStore<AddressBookState>({
    addresses: [],
    provinces: [],
    selected: undefined,
    isBusy: false,
    isStale: false,
    sheet: null,
    level: 'province',
    form: EMPTY_ADDRESS_FORM,
    formError: '',
  });
  const update = updaterOf(state);
  let unanswered: Unanswered | null = null;
  const selectedId = () => String(state.get().selected?.id ?? '');

  /** Selects the preferred address, else the default, else the first. */
  function hold(list: MallAddress[], provinces: AdministrativeProvince[], preferredId = selectedId()) {
    const addresses = list.map((address) => normalizeAdministrativeAddress(provinces, address));
    const selected =
      addresses.find(({ id }) => preferredId && String(id) === preferredId) ??
      addresses.find(({ is_default }) => is_default) ??
      addresses[0];
    update({ addresses, provinces, selected, isStale: false });
    onSelect();
  }

  /** Without a preference the selection stays, also one that was made while the list was on its way. */
  async function reloadAddresses(preferredId?: string) {
    try {
      hold(await calls.getMallAddresses(), state.get().provinces, preferredId);
    } catch (error) {
      alert('地址读取失败', errorText(error, '请重试'));
    }
  }

  /** One action at a time: a double tap must not make two addresses. */
  async function act(work: () => Promise<void>, onFailure?: (error: unknown) => void) {
    if (state.get().isBusy || isLocked()) return;
    update({ isBusy: true });
    await work().catch(onFailure);
    update({ isBusy: false });
  }

  const catchUp = () => act(() => reloadAddresses());

  /** The service takes no request id, so only its list can tell whether the address was added. */
  async function findAdded({ draft, before }: Unanswered) {
    const ensureSameAccount = holdToAccount();
    const list = await calls.getMallAddresses();
    ensureSameAccount();
    return list.find((address) => isSavedFrom(draft, address) && !before.some(({ id }) => id === address.id));
  }

  async function save() {
    const { provinces, form, addresses } = state.get();
    const draft = draftOf(provinces, form);
    update({ formError: '' });
    const added = unanswered && (await findAdded(unanswered));
    unanswered = null;
    // From here on the form edits it.
    if (added) update({ form: { ...state.get().form, id: added.id } });
    const sent = added ? { ...draft, id: added.id } : draft;

    const id = await calls.saveMallAddress(sent).catch((error) => {
      if (wasRefused(error)) throw error;
      if (!sent.id) unanswered = { draft, before: addresses };
      update({ isStale: true });
      throw error;
    });
    update({ isStale: true, sheet: state.get().sheet && 'picker' });
    await reloadAddresses(id || String(sent.id ?? ''));
  }

  const removeAddress = ({ id }: MallAddress) =>
    act(
      () => calls.deleteMallAddress(id).then(() => reloadAddresses()),
      (error) => alert('地址未删除', errorText(error, '请重试')),
    );

  return {
    get: state.get,
    subscribe: state.subscribe,
    hold,
    catchUp,

    openAddressPicker() {
      if (!isLocked()) update({ sheet: 'picker' });
    },

    /** Closes the sheet on top. */
    closeAddressModal() {
      const { sheet, isStale } = state.get();
      if (sheet) update({ sheet: BENEATH[sheet] });
      if (sheet === 'editor' && isStale) void catchUp();
    },

    closeSheets: () => update({ sheet: null }),

    selectAddress(address: CheckedAddress) {
      if (isLocked()) return;
      const isAnother = address !== state.get().selected;
      update({ selected: address, sheet: null });
      if (isAnother) onSelect();
    },

    openAddressEditor(address?: MallAddress) {
      // The answer to a save that is under way belongs to the form that is held.
      if (state.get().isBusy) return;
      unanswered = null;
      update({ sheet: 'editor', ...formOf(state.get().provinces, address) });
    },

    editForm: (change: Partial<MallAddressForm>) => update({ form: { ...state.get().form, ...change } }),

    openRegionPicker() {
      const { provinces, form } = state.get();
      if (provinces.length === 0) alert('地区信息暂不可用', '请稍后重试或联系平台客服');
      else update({ sheet: 'regions', level: firstOpenLevel(form) });
    },

    showLevel: (level: RegionLevel) => update({ level }),

    selectRegion(level: RegionLevel, entry: AdministrativeDistrict) {
      const { next, ...chosen } = chooseRegion(state.get().provinces, state.get().form, level, entry);
      update({ ...chosen, ...(next ? { level: next } : { sheet: 'editor' }) });
    },

    /** An editor that was closed in the meantime comes back with the failure, and with what was typed. */
    submitAddress: () =>
      act(save, (error) => update({ sheet: 'editor', formError: errorText(error, '地址保存失败，请检查后重试') })),

    makeDefault: ({ id }: MallAddress) =>
      act(
        () => calls.setMallDefaultAddress(id).then(() => reloadAddresses(String(id))),
        (error) => alert('默认地址未更新', errorText(error, '请重试')),
      ),

    confirmRemoveAddress: (address: MallAddress) =>
      alert('删除收货地址', `确定删除“${address.receiver_name}”的地址吗？`, [
        { text: '取消', style: 'cancel' },
        { text: '删除', style: 'destructive', onPress: () => void removeAddress(address) },
      ]),
  };
}
