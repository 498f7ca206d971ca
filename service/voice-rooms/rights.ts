import { Refusal } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { Room } from './rooms.ts';

export const isStaff = (room: Room, person: Person) => person === room.owner || room.admins.has(person);
export const isManager = (room: Room, person: Person) => isStaff(room, person) || room.hosts.has(person);

export function requireOwner(room: Room, me: Person) {
  if (me !== room.owner) throw new Refusal('只有房主可以进行此操作');
}

export function requireManager(room: Room, me: Person) {
  if (!isManager(room, me)) throw new Refusal('你没有管理该房间的权限');
}

/** Being host outranks: an admin who is also host has no say over other managers. Nobody has one over the owner. */
export function requireSayOver(room: Room, me: Person, target: Person) {
  requireManager(room, me);
  if (target === me) throw new Refusal('不能对自己进行此操作');
  if (target === room.owner) throw new Refusal('不能对房主进行此操作');
  if (room.hosts.has(me) && isManager(room, target)) throw new Refusal('主持不能管理其他主持或管理员');
}
