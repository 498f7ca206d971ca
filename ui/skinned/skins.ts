import type { ViewStyle } from 'react-native';

import { HOME_COLORS, TournamentColors, TournamentShadow } from '../tokens';

/** What a ground asks of everything that stands on it. An area with a palette of its own adds a skin, not a kit. */
export type Skin = {
  text: string;
  muted: string;
  card: string;
  /** The edge of a card or field. */
  line: string;
  /** A field, or a box inside a card. */
  inset: string;
  /** The one thing to do: a colour, or a gradient from left to right. */
  main: string | readonly [string, string];
  onMain: string;
  /** What is offered on the side, also its spinner. */
  soft: string;
  onSoft: string;
  danger: string;
  /** Of a card. */
  boxShadow?: string;
  /** Of a button on a ground of its own, where more is fixed than that it pales. */
  states?: ButtonStates;
};

export type ButtonStates = { pressed: ViewStyle; disabled: ViewStyle; disabledLabel: string };

/** Tournaments, teams, registration, chats: most light pages. */
export const LIGHT: Skin = {
  text: TournamentColors.text,
  muted: TournamentColors.textMuted,
  card: TournamentColors.surface,
  line: TournamentColors.line,
  inset: TournamentColors.surfaceMuted,
  main: TournamentColors.accent,
  onMain: '#FFFFFF',
  soft: TournamentColors.accentSoft,
  onSoft: TournamentColors.accentStrong,
  danger: TournamentColors.danger,
  ...TournamentShadow,
};

/** Home, the cafés and their owners. */
export const HOME: Skin = {
  text: HOME_COLORS.text,
  muted: HOME_COLORS.secondary,
  card: HOME_COLORS.surface,
  line: HOME_COLORS.muted,
  inset: '#F8F8FF',
  main: HOME_COLORS.primary,
  onMain: '#FFFFFF',
  soft: '#EFE8FF',
  onSoft: HOME_COLORS.primary,
  danger: '#C4383A',
  ...TournamentShadow,
};

/** Companions, their orders, and what lies behind 我的. */
export const DARK: Skin = {
  text: '#F4F0FF',
  muted: '#9B96C2',
  card: 'rgba(18, 24, 58, 0.86)',
  line: 'rgba(150, 110, 255, 0.26)',
  inset: '#0A0E27',
  main: '#7C3AED',
  onMain: '#FFFFFF',
  soft: 'rgba(126, 89, 255, 0.18)',
  onSoft: '#C9A8FF',
  danger: '#FF8198',
};
