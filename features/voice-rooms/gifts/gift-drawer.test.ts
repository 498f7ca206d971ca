/*
 * Drives the gift drawer with real stores, loaders, deeds and layers, while the wallet and the
 * sending are calls that a test answers by hand. openDrawer puts 1, 2 and 3 on the stage and opens
 * the drawer for 3; press starts a sending and returns while its answer is still open. The tests
 * then settle the held calls in an order of their own, to see what a refusal, a lost answer or a
 * late one leaves behind.
 */
import { ApiError } from '@/core/api/api-error';
import { createDeeds } from '@/core/deeds';
import { createLoader } from '@/core/loading/loader';
import { createStore, updaterOf } from '@/core/store';

import { readSnapshot } from '../records';
import { type VoiceRoomGiftSource, readGiftCatalog } from '../replies';
import type { RoomState } from '../room/live-room';
import { getRoomRoles } from '../room/roles';
import { createRoomLayers } from '../room/room-layers';
import { createGiftDrawer } from './gift-drawer';

/**
 * The ids differ from list to list, so an expected id also tells which tab the gift came from.
 * Gift 3 is locked for the viewer.
 */
const catalog = readGiftCatalog([
  { key: 'normal', data: [{ id: 1 }, { id: 2 }] },
  { key: 'noble', data: [{ id: 3, nobility_min_level: 4, unlocked: 0 }] },
  { key: '背包', data: [{ id: 4, num: 2 }] },
]);

/** 1 owns the room, 9 looks at it. */
function stage(seats: object[], is_open = true) {
  const snapshot = readSnapshot({ type: 'voice.room.snapshot_changed', is_open, seats })!;
  return { snapshot, roles: getRoomRoles(snapshot, null, '9') };
}
const owner = { seat_type: 'owner', uid: 1, online: false };
const seated = (uid: number, online: unknown = true) => ({ seat_type: 'player', uid, online });

/** A call that is answered when the test says so. */
function held<T>() {
  // The answers stand in the order of the calls, so send.answers[1] belongs to the second sending.
  const answers: PromiseWithResolvers<T>[] = [];
  const call = jest.fn((_options?: object) => {
    answers.push(Promise.withResolvers());
    return answers.at(-1)!.promise;
  });
  return { call, answers };
}

/**
 * Even with 0 ms this lets waiting promise callbacks run, which a synchronous advance of the fake
 * clock would not.
 */
const settle = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

async function openDrawer() {
  const state = createStore({ ...stage([owner, seated(2), seated(3)]), sending: false, ending: null } as RoomState);
  const change = updaterOf(state);
  const room = {
    roomId: 5,
    state,
    token: () => 'token',
    setRoomError: () => {},
    whileSending: async (work: () => Promise<void>) => {
      change({ sending: true });
      await work();
      change({ sending: false });
    },
  };
  const layers = createRoomLayers(room);
  const [wallet, send] = [held<{ money: number } | null>(), held<{ user_money: number | null }>()];
  const [toast, tellFailure] = [jest.fn(), jest.fn()];
  const calls = { getVoiceRoomGiftCatalog: async () => catalog, sendVoiceRoomGift: send.call };
  const sends = createDeeds<VoiceRoomGiftSource>(() => {});
  const parts = { calls, readWallet: wallet.call, sends, balance: createLoader<string>(), toast, tellFailure };
  const drawer = createGiftDrawer(room, layers, parts);
  drawer.open('3');
  sends.attend(() => drawer.onShow);
  await settle();
  function balance() {
    const load = drawer.balance.get();
    return load.is === 'ready' ? load.data : '';
  }
  /** A press, and the time that it takes to go out. */
  async function press() {
    // Not awaited: the sending waits for an answer that the test gives later, so awaiting it here
    // would hang the test.
    void drawer.sendSelectedGift();
    await settle();
  }
  return { drawer, press, layers, calls, wallet, send, toast, tellFailure, change, offer: drawer.offer, balance };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// The owner comes first and is offered though offline, as long as the room is open. Left out are
// the viewer 9 and seat 3, whose online is 1 and not true. Uid 2 sits twice and is listed once.
it.each([
  { seats: [seated(2), owner, seated(9), seated(3, 1), seated(2)], isOpen: true, uids: ['1', '2'] },
  { seats: [{ ...owner, online: true }, seated(2)], isOpen: false, uids: ['2'] },
])('offers $uids as recipients', async ({ seats, isOpen, uids }) => {
  const { change, offer } = await openDrawer();
  change(stage(seats, isOpen));
  expect(offer().recipients.map(({ uid }) => uid)).toEqual(uids);
});

// The choice of 3 is kept while 3 is away, so both uids count once 3 is back and 1 is added. Those
// two are all that the stage has to offer, which is why the toggle for all then clears the choice.
it('counts a chosen recipient only while they are on the stage', async () => {
  const { drawer, change, offer, send, toast } = await openDrawer();
  change(stage([owner]));
  await drawer.sendSelectedGift();
  expect(toast).toHaveBeenCalledWith({ type: 'warning', message: '房间内暂无可收礼用户' });
  expect(send.call).not.toHaveBeenCalled();

  change(stage([owner, seated(3)]));
  drawer.toggleRecipient('1');
  expect(offer().receiverUids).toEqual(['3', '1']);
  drawer.toggleAllRecipients();
  expect(offer().receiverUids).toEqual([]);
});

// Changing the tab drops the choice of 2, so the locked 3 stands as the first of its tab and is
// turned down before a call is made. From the bag the id travels as giftBagId.
it('sends the first gift of a new tab, but no locked one', async () => {
  const { drawer, press, send, toast } = await openDrawer();
  drawer.chooseGift('2');
  drawer.chooseTab('noble');
  await drawer.sendSelectedGift();
  expect(toast).toHaveBeenCalledWith({ type: 'warning', message: '需要伯爵后才能赠送' });

  drawer.chooseTab('bag');
  await press();
  expect(send.call.mock.calls).toEqual([
    [{ roomId: 5, giftSource: 'bag', giftBagId: '4', receiverUids: ['3'], quantity: 1, token: 'token' }],
  ]);
});

// Gift 4 was fixed as the choice when it went out. After the catalogue is read again the offer
// therefore finds no gift, where an empty choice would have fallen to 5 and a second press could
// have given that away.
it('puts no other gift in the place of one that was sent from the bag without an answer', async () => {
  const { drawer, press, calls, send, offer } = await openDrawer();
  drawer.chooseTab('bag');
  await press();
  // The drawer looks the call up in this object at each load, so the replacement answers the next
  // reading.
  calls.getVoiceRoomGiftCatalog = async () => readGiftCatalog([{ key: '背包', data: [{ id: 5, num: 1 }] }]);
  send.answers[0]!.reject(new ApiError('网络连接失败'));
  await settle();
  expect(offer()).toMatchObject({ gifts: [{ id: '5' }], gift: undefined, isBusy: false, isBlocked: true });
});

// The wallet was asked on opening and answers last. Its 100 dates from before the gift, so the 90
// that came with the sending has to stand.
it('keeps the balance after a send over one that was asked for before it', async () => {
  const { press, wallet, send, balance } = await openDrawer();
  await press();
  send.answers[0]!.resolve({ user_money: 90 });
  await settle();
  wallet.answers[0]!.resolve({ money: 100 });
  await settle();
  expect(balance()).toBe('90');
});

// The first answer finds the room menu in the drawer's place and must not close it. The second
// belongs to the opening for 2, and by then the drawer is open for 3, whose choice has to survive.
it('a late answer touches neither the sheet that has taken its place, nor a new opening for somebody else', async () => {
  const { drawer, press, layers, send, offer } = await openDrawer();
  await press();
  layers.show({ roomMenuOpen: true });
  send.answers[0]!.resolve({ user_money: 90 });
  await settle();
  expect(layers.state.get().roomMenuOpen).toBe(true);

  drawer.open('2');
  await press();
  drawer.open('3');
  send.answers[1]!.resolve({ user_money: 80 });
  await settle();
  expect([layers.state.get().giftDrawerOpen, offer().receiverUids]).toEqual([true, ['3']]);
});

// An error with a businessCode counts as a refusal, so nothing is in doubt and a further press
// sends. Without one the gift may have gone out: presses then lead to a new reading of the wallet
// and no sending, until a figure is there. That is why two sendings are counted up to the balance
// of 90, and the third comes after it.
it('sends again after a refusal, and after a lost answer once the balance has been seen anew', async () => {
  const { drawer, press, wallet, send, tellFailure, offer, balance } = await openDrawer();
  const LOST = new ApiError('网络连接失败');
  const answerWallet = async (answer: (asked: PromiseWithResolvers<{ money: number } | null>) => void) => {
    answer(wallet.answers.at(-1)!);
    await settle();
  };
  await press();
  send.answers[0]!.reject(Object.assign(new ApiError('余额不足'), { businessCode: 0 }));
  await settle();
  await answerWallet((asked) => asked.resolve({ money: 100 }));
  expect(tellFailure).toHaveBeenCalledTimes(1);

  await press();
  send.answers[1]!.reject(LOST);
  await settle();
  // The old 100 is dropped as soon as the answer is lost, since the gift may already have been
  // paid from it.
  expect([balance(), offer().isBlocked]).toEqual(['', true]);
  await answerWallet((asked) => asked.reject(LOST));
  expect(drawer.sends.get().end).toMatchObject({ is: 'unknown', text: expect.stringContaining('可能已经送出') });

  await press();
  // A reply without the figure settles the doubt as little as none.
  await answerWallet((asked) => asked.resolve(null));
  await press();
  await answerWallet((asked) => asked.resolve({ money: 90 }));
  expect([balance(), offer().isBlocked, send.answers.length]).toEqual(['90', false, 2]);

  await press();
  expect(send.answers).toHaveLength(3);
});
