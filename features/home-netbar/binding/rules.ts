// A binding decides which venue earns from an order, so nothing is guessed here: an odd reply is refused whole.
import { asRecord, isWhole } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

import { type CheckedPage, PAGE_SIZE, checkedPage } from '../checked-page';

/**
 * The keys are also the list of known statuses: the type is derived from them and `isStatus` looks
 * them up, so a status added here is accepted in replies at once. `judgeBinding` lets any but
 * pending and bound apply again.
 */
export const NETBAR_BINDING_LABELS = Object.freeze({
  pending: '待审核',
  bound: '已绑定',
  rejected: '已拒绝',
  unbound: '已解除',
});

export type BindingStatus = keyof typeof NETBAR_BINDING_LABELS;
export type ListedStatus = 'pending' | 'bound';

type Binding = { id: number; venue_id: number; player_user_id: number };

export type NetbarPlayer = Binding & { talvo_id: string; status: ListedStatus; nickname: string; avatar: string };
export type NetbarPlayerPage = CheckedPage & { items: NetbarPlayer[] };

export type NetbarPlayerRelation = {
  /** Whether the account may work as a companion at all. */
  eligible: boolean;
  /**
   * Null means that there is no binding. `venue_no` is passed on unchecked, hence its type.
   */
  relation: (Binding & { status: BindingStatus; venue_name: string; venue_status: string; venue_no?: unknown }) | null;
};

const isText = (value: unknown) => typeof value === 'string';
/**
 * `Object.hasOwn` keeps inherited names out; with `in`, the text `toString` would pass for a
 * status.
 */
const isStatus = (value: unknown): value is BindingStatus =>
  isText(value) && Object.hasOwn(NETBAR_BINDING_LABELS, value);

/**
 * The bound is exclusive: 2147483647 passes, 2147483648 does not.
 */
export const isNetbarPlayerId = (value: unknown): value is number => isWhole(value, 1) && value < 2 ** 31;

/**
 * Copies out the three ids and nothing else. Anything that is not a record ends as null too, and
 * the callers choose the message.
 */
function readBinding(row: unknown): Binding | null {
  const { id, venue_id, player_user_id } = asRecord(row) ?? {};
  const isSound = isNetbarPlayerId(id) && isNetbarPlayerId(venue_id) && isNetbarPlayerId(player_user_id);
  return isSound ? { id, venue_id, player_user_id } : null;
}

/** `checksVenue` is for the owner's lists, which are not asked for by venue and so must name theirs. */
export function readNetbarPlayers(
  data: unknown,
  venueId: number,
  page: number,
  status: ListedStatus = 'bound',
  checksVenue = false,
): NetbarPlayerPage {
  const found = checkedPage(data, page);
  const isAsAsked =
    isNetbarPlayerId(venueId) &&
    ['pending', 'bound'].includes(status) &&
    (!checksVenue || asRecord(data)?.venue_id === venueId);
  // `checkedPage` compares the stated page size, not the rows that came, so a reply may say 20 and
  // still carry 21.
  if (!found || !isAsAsked || found.total < 0 || found.items.length > PAGE_SIZE) {
    throw new Refusal('网吧陪玩列表响应异常，请刷新重试');
  }

  // Duplicates are told by player, not by binding id; the panel uses the player's id as the key of
  // its rows.
  const seen = new Set<number>();
  const items = found.items.map((item): NetbarPlayer => {
    const binding = readBinding(item);
    // The default covers a missing `talvo_id` only; null or a number is still refused.
    const { talvo_id = '', nickname, avatar, ...row } = asRecord(item) ?? {};
    // An unreadable binding gives undefined here, which never equals the checked `venueId`, so it
    // needs no branch of its own.
    const belongs = binding?.venue_id === venueId && row.status === status && !seen.has(binding.player_user_id);
    if (!belongs || !isText(talvo_id) || !isText(nickname) || !isText(avatar)) {
      throw new Refusal('网吧陪玩归属或状态已变化，请刷新');
    }
    seen.add(binding.player_user_id);
    return { ...binding, talvo_id, status, nickname, avatar };
  });
  return { ...found, items };
}

export function readNetbarPlayerStatus(data: unknown): NetbarPlayerRelation {
  const { eligible, relation } = asRecord(data) ?? {};
  if (typeof eligible !== 'boolean') throw new Refusal('陪玩资格读取异常，请重试');
  // A missing relation is undefined, not null, and so goes on to be refused below.
  if (relation === null) return { eligible, relation };

  const binding = readBinding(relation);
  const { status, venue_name, venue_status, venue_no } = asRecord(relation) ?? {};
  if (!binding || !isStatus(status) || !isText(venue_name) || !isText(venue_status)) {
    throw new Refusal('网吧绑定状态读取异常，请刷新');
  }
  // Leaves the key out altogether when the reply had none, instead of adding it as undefined.
  const number = venue_no === undefined ? {} : { venue_no };
  return { eligible, relation: { ...binding, status, venue_name, venue_status, ...number } };
}

/** The profile hands `netbar_id` on, so that an order placed there counts as the venue's. */
export function netbarPlayerProfileRoute({ venue_id, status, player_user_id }: NetbarPlayer, venueId: number) {
  // The type also allows pending rows and rows of other venues, so the row is held against the
  // venue before that venue is written into the route.
  if (!isNetbarPlayerId(venueId) || venue_id !== venueId || status !== 'bound' || !isNetbarPlayerId(player_user_id)) {
    throw new Refusal('该陪玩不属于当前网吧，请刷新');
  }
  const params = { id: String(player_user_id), netbar_id: String(venueId) };
  return { pathname: '/home/user-profile', params } as const;
}

/** What a companion's own binding means on the page of one venue, or of none. */
export function judgeBinding({ eligible, relation }: NetbarPlayerRelation, venueId: number | null) {
  const isAtVenue = isNetbarPlayerId(venueId);
  // No relation at all counts as free too, since undefined differs from both statuses.
  const isFree = relation?.status !== 'pending' && relation?.status !== 'bound';
  // Bound at 7 and looking at 8 gives true; with no venue on show it is false.
  const isElsewhere = isAtVenue && relation !== null && relation.venue_id !== venueId;

  function note() {
    if (!eligible) return '仅符合平台陪玩资格的账号可以申请绑定。';
    if (relation?.status === 'pending') {
      return isElsewhere ? '已申请其他网吧，等待该店负责人审核。' : '等待网吧负责人审核。';
    }
    if (relation?.status === 'bound') return isElsewhere ? '当前绑定在其他网吧，可先解除后申请本店。' : '';
    return venueId === null ? '进入营业网吧详情，即可申请绑定。' : '';
  }

  return { mayApply: eligible && isAtVenue && isFree, isElsewhere, note: note() };
}
