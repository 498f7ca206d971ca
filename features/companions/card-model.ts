import type { NumberOrText } from '@/core/api/envelope';
import { type Fields, asNumber, asRecord, getText } from '@/core/api/readers';

/** One service of one companion, as a list of companions sends it. */
export type CompanionUserRecord = Fields;

/** The gradient behind a portrait, and the halo of the figure that stands in for a missing one. */
export const COMPANION_ACCENTS = [
  { accent: ['#7E4AFF', '#E4B7FF'], dark: '#2B1249' },
  { accent: ['#365CFF', '#BD7DFF'], dark: '#17265B' },
  { accent: ['#D08C42', '#FFE2A3'], dark: '#3D2515' },
  { accent: ['#7F3DFF', '#FF8DE3'], dark: '#291141' },
  { accent: ['#4A7DFF', '#7DF3FF'], dark: '#101E46' },
  { accent: ['#A344FF', '#7A6BFF'], dark: '#201640' },
] as const;

export type CompanionCardModel = ReturnType<typeof readCompanionCard>;

/** `position` is the record's place in the list as it was received. */
export function readCompanionCard(record: CompanionUserRecord, position: number) {
  const price = getText(record.price);
  const unit = getText(record.danwei);
  const rating = asNumber(record.dafen);
  return {
    id: (record.id ?? `companion-${position}`) as NumberOrText,
    profileId: getText(record.user_id),
    serviceId: getText(record.id),
    name: getText(record.nickname),
    title: getText(record.dec),
    gameTitle: getText(record.game_title),
    description: getText(record.dec),
    priceText: price && unit ? `${price}/${unit}` : price,
    avatar: getText(record.avatar),
    rating: rating > 0 ? rating.toFixed(1) : getText(record.dafen),
    voiceUrl: getText(record.voc),
    voiceSeconds: Math.max(0, Math.round(asNumber(record.vocsen))),
    ...COMPANION_ACCENTS[position % COMPANION_ACCENTS.length]!,
  };
}

/** An entry that is no record gives no card, but keeps its place. */
export function normalizeCompanionUsers(records: unknown): CompanionCardModel[] {
  if (!Array.isArray(records)) return [];
  return records.flatMap((entry, position) => (asRecord(entry) ? readCompanionCard(entry, position) : []));
}
