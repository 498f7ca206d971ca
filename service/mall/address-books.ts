/*
 * Keeps each person's delivery addresses in memory and checks them twice: their fields when they
 * are saved, and their region and reach when something is bought. Callers pass around the stored
 * objects themselves, so edits and the default flag are changed in place.
 */
import { type Asked, Refusal, text, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import { regionOf } from '../start/regions.ts';

export type Address = NonNullable<ReturnType<typeof regionOf>> & {
  id: number;
  receiver_name: string;
  mobile: string;
  detail_address: string;
  is_default: boolean;
};

export type AddressBooks = ReturnType<typeof createAddressBooks>;

export const REGION_IS_GONE = '行政区信息已调整，请重新选择省、市、区';
/** Islands that no carrier of the shop calls at. */
const BEYOND_DELIVERY = ['330922'];

/**
 * Looks the region up again, because the codes of an address saved earlier may no longer exist. An
 * address beyond delivery can be saved, and is refused only here.
 */
export function ensureDeliverable(address: Address) {
  const region = regionOf(address);
  if (!region) throw new Refusal(REGION_IS_GONE);
  if (BEYOND_DELIVERY.includes(region.district_code)) throw new Refusal('该地区暂不在配送范围内，请更换收货地址');
}

function readAddress(asked: Asked): Omit<Address, 'id'> {
  const [name, mobile, detail] = [text(asked.receiver_name), text(asked.mobile), text(asked.detail_address)];
  const region = regionOf(asked);
  if (!name || name.length > 30) throw new Refusal('请填写收货人姓名');
  if (!/^1\d{10}$/.test(mobile)) throw new Refusal('请填写有效的手机号');
  if (!region) throw new Refusal(REGION_IS_GONE);
  if (!detail || detail.length > 200) throw new Refusal('请填写详细地址');
  // The region comes from the lookup, so names sent by the caller are not kept.
  return { ...region, receiver_name: name, mobile, detail_address: detail, is_default: asked.is_default === true };
}

export function createAddressBooks() {
  const books = new Map<Person, Address[]>();
  let lastId = 0;

  const of = (owner: Person) => books.get(owner) ?? [];

  function find(owner: Person, id: number) {
    const address = of(owner).find((one) => one.id === id);
    if (!address) throw new Refusal('收货地址不存在');
    return address;
  }

  function add(owner: Person, fields: Omit<Address, 'id'>) {
    // One counter serves all owners, so an id is never used in two books.
    const address = { ...fields, id: ++lastId };
    books.set(owner, [...of(owner), address]);
    return address;
  }

  function makeDefault(owner: Person, chosen: Address) {
    // Compares objects, not ids: a copy of the address would leave the owner without a default.
    for (const address of of(owner)) address.is_default = address === chosen;
  }

  return {
    of,
    find,
    add,
    makeDefault,

    save(owner: Person, asked: Asked) {
      const fields = readAddress(asked);
      // With an id the stored address is overwritten and keeps that id, as the fields carry none.
      const address = text(asked.id) ? Object.assign(find(owner, whole(asked.id)), fields) : add(owner, fields);
      if (address.is_default) makeDefault(owner, address);
      return address;
    },

    // Removing the default address makes no other one the default.
    remove(owner: Person, gone: Address) {
      books.set(
        owner,
        of(owner).filter((address) => address !== gone),
      );
    },
  };
}
