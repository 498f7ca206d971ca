/*
 * Checks who may do what to whom in a voice room, against one shared snapshot. The plain data goes
 * through readSnapshot first, so the cases also depend on how it reads flags sent as 1. Each case
 * works out the viewer's roles and hands them to the function under test, then compares the answer
 * with its table row.
 */
import { readSnapshot } from '../records';
import { getRightsOver, getRoomRoles, getSeatPress } from './roles';

const seated = (uid: string, more = {}) => ({ seat_type: 'player', uid, online: true, ...more });

/**
 * The four seats without a uid must stay last and in this order, since a test below takes them
 * with slice(-4).
 */
const snapshot = readSnapshot({
  type: 'voice.room.snapshot_changed',
  host_uids: ['host', 'admin host'],
  members: [
    { uid: 'owner', role: 'owner' },
    { uid: 'admin', role: 'admin' },
    { uid: 'admin host', role: 'admin' },
    { uid: 'patrol', platform_role: 'supervisor' },
  ],
  seats: [
    seated('owner', { seat_type: 'owner' }),
    seated('admin'),
    seated('host'),
    seated('player', { mic_enabled: 1, mic_forced_muted: 1 }),
    seated('offline', { online: 1, mic_enabled: 1 }),
    { seat_type: 'player' },
    { seat_type: 'player', locked: 1 },
    { seat_type: 'boss' },
    { seat_type: 'boss', locked: 1 },
  ],
})!;

const rolesOf = (viewer: string) => getRoomRoles(snapshot, null, viewer);

// "listener" is neither member nor seated, so only the right to moderate is left.
test.each([
  ['owner', 'player', 'moderate seat host'],
  ['owner', 'offline', 'moderate seat'],
  ['owner', 'admin', 'moderate seat'],
  ['owner', 'listener', 'moderate'],
  ['owner', 'owner', ''],
  ['patrol', 'admin', 'moderate seat'],
  ['admin', 'owner', ''],
  ['host', 'player', 'moderate seat'],
  ['host', 'patrol', ''],
  ['admin host', 'admin', ''],
  ['admin host', 'host', ''],
  ['player', 'listener', ''],
])('%s over %s: "%s"', (viewer, target, expected) => {
  const { canModerateMember, canManageMemberSeat, canAssignHost } = getRightsOver(target, snapshot, rolesOf(viewer));
  const rights = [canModerateMember && 'moderate', canManageMemberSeat && 'seat', canAssignHost && 'host'];
  expect(rights.filter(Boolean).join(' ')).toBe(expected);
});

// A host gets "queue" on the open boss seat because locking it needs a manager who is not a host.
test.each([
  ['listener', ['take', null, 'queue', null]],
  ['host', ['manage', 'manage', 'queue', null]],
  ['admin', ['manage', 'manage', 'lock', 'lock']],
])('%s presses a free and a locked seat, then the boss seats', (viewer, presses) => {
  expect(snapshot.seats.slice(-4).map((seat) => getSeatPress(seat, rolesOf(viewer)))).toEqual(presses);
});

test('a sealed microphone is off, and a guest sits on no free seat', () => {
  // "player" has mic_enabled set too, but mic_forced_muted wins.
  expect([rolesOf('offline').micOn, rolesOf('player').micOn]).toEqual([true, false]);
  expect(rolesOf('').ownSeat).toBeUndefined();
});
