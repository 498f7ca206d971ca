import { host, ossHost } from '@/core/api/environment';
import { asNumber, asNumberOrNull, asText, firstText } from '@/core/api/readers';
import { cutName } from '@/core/cut-name';

import type { RoomMessage, VoiceRoomSeat } from '../records';

export const VOICE_ROOM_EXIT_ROUTE = '/voice';

export const DEFAULT_VOICE_ROOM_BACKGROUND_PATH = '/static/yuliao/bg/1.jpg';
export const VOICE_ROOM_BOSS_SEAT_IMAGE_PATH = '/static/yuliao/laobanwei.png';

export const VOICE_ROOM_AUDIO_STATES = {
  idle: 'idle',
  connecting: 'connecting',
  ready: 'ready',
  failed: 'failed',
} as const;
export const VOICE_ROOM_COMPOSER_MODES = { closed: 'closed', text: 'text', emoji: 'emoji' } as const;
export const VOICE_ROOM_GIFT_DISPLAY_MODES = { banner: 'banner', svga: 'svga' } as const;

export const VOICE_ROOM_COLORS = {
  canvas: '#06091F',
  surface: '#0B1233',
  surfaceRaised: '#111C46',
  line: '#2A3F78',
  ink: '#F5F8FF',
  muted: '#9BA9CF',
  cyan: '#55D6FF',
  pink: '#FF7DA8',
  gold: '#FFD46B',
  blue: '#447DFF',
} as const;

/** A path that the service names lies on the API's host, unlike the room's two default pictures. */
export function resolveAssetUrl(value: unknown): string {
  const address = firstText(value);
  if (address.startsWith('//')) return `https:${address}`;
  if (!address || /^https?:\/\//i.test(address)) return address;
  return `${host.replace(/\/+$/, '')}/${address.replace(/^\/+/, '')}`;
}

export const onFileHost = (path: string) => `${ossHost}${path}`;

export function getSeatStatusLabel(seat: VoiceRoomSeat): string {
  if (seat.seat_type === 'owner') return '房主';
  if (seat.seat_type === 'boss') return '老板位';
  if (seat.locked) return '已锁';
  return seat.uid ? '陪玩' : '空位';
}

export const nameOf = (person: { nickname: string; uid: string }) => person.nickname || person.uid;

export function getGiftDisplayText(message: RoomMessage): string {
  const { senderName, recipientName, giftTitle, giftQuantity } = message;
  if (!giftTitle) return message.content;
  return `${senderName} ${recipientName ? `送给 ${recipientName}` : '送出了'} ${giftTitle} ×${giftQuantity}`;
}

export const formatRoomEntryName = (name: string) => cutName(name || '用户', 4);

/** "" where the service named no number. */
export const formatGiftBalance = (value: unknown) => asText(asNumberOrNull(value));

export function formatReceivedGiftValue(value: unknown): string {
  const diamonds = Math.max(0, asNumber(value));
  const toTenths = (number: number) => number.toFixed(1).replace(/\.0$/, '');
  return diamonds >= 10_000 ? `${toTenths(diamonds / 10_000)}万` : toTenths(diamonds);
}

/** Both in Unix seconds, by the service's clock. */
export function formatBossQueueWaitTime(appliedAt: number | null, now: number): string {
  const minutes = Math.floor((now - (appliedAt ?? now)) / 60);
  if (minutes < 1) return '小于1分钟';
  if (minutes < 60) return `${minutes}分钟`;
  return `${Math.floor(minutes / 60)}小时${minutes % 60 ? `${minutes % 60}分钟` : ''}`;
}
