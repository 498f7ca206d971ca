import { router } from 'expo-router';

import { type NumberOrText, readText } from '@/core/api/envelope';
import { asRecord, asText } from '@/core/api/readers';
import { pushProtectedRoute } from '@/shell/access/login-prompt';

import type { CompanionCardModel } from '../card-model';

export function buildGameDetailHref(game: unknown, type: NumberOrText = 0) {
  const { id, title, image } = asRecord(game) ?? {};
  const params = { type: String(type), id: asText(id), title: readText(title), gameImage: readText(image) };
  return { pathname: '/home/detail', params } as const;
}

export const buildGameCategoryHref = (_game: unknown, type: NumberOrText = 0) =>
  ({ pathname: '/home/categories', params: { type: String(type) } }) as const;

/** The profile behind a card, ready to order the card's service. */
export function openCompanionProfile(card: Pick<CompanionCardModel, 'id' | 'profileId' | 'serviceId'>): void {
  if (!card.profileId) return;
  const params = { id: card.profileId, gameId: card.serviceId || String(card.id) };
  void pushProtectedRoute(router, { pathname: '/home/user-profile', params });
}
