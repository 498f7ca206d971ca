/** The ground that a piece of the kit stands on. */
export type Variant = 'light' | 'dark';

/** The light lavender look of the home pages. */
export const HOME_COLORS = Object.freeze({
  background: '#EFF5FF',
  backgroundEnd: '#F6F0FF',
  surface: '#FFFFFF',
  text: '#171743',
  secondary: '#676B95',
  primary: '#7828F5',
  primaryEnd: '#A75AFF',
  border: '#FFFFFF',
  muted: '#E7E9F6',
});

export const HOME_LAYOUT = Object.freeze({
  maxWidth: 760,
  inset: 16,
  gap: 10,
  radius: 20,
  /** Narrower windows use the compact layout. */
  compactWidth: 370,
  /** A pull that is answered at once still shows for this long. */
  refreshMinimumMs: 700,
  /** The width that the home page was designed at; `featureHeight` and `featureGap` scale with it. */
  referenceWidth: 774,
  heroAspectRatio: 16 / 9,
  featureHeight: 287,
  featureGap: 18,
  tabHeight: 52,
  tabBottomGap: 12,
});

/** How far above the window's end the page of a tab ends, since the tab bar floats there. */
export const getTabPageBottom = (bottomInset: number) =>
  HOME_LAYOUT.tabHeight + Math.max(bottomInset, HOME_LAYOUT.tabBottomGap) + 12;

/** The light palette of tournaments, teams, registration, coupons and policy pages. */
export const TournamentColors = Object.freeze({
  background: '#F7F8FC',
  backgroundTint: '#EEF2FF',
  surface: '#FFFFFF',
  surfaceMuted: '#F7F8FD',
  text: '#151B3B',
  textMuted: '#7C86A5',
  textSoft: '#A8B1CC',
  line: '#E8ECF5',
  accent: '#5B4DFF',
  accentStrong: '#4B3FE0',
  accentSoft: '#EEEAFE',
  accentWash: '#F6F2FF',
  success: '#22C55E',
  warning: '#F28B45',
  danger: '#FF4D4F',
});

/** A style: the shadow of a card in that palette. */
export const TournamentShadow = Object.freeze({ boxShadow: '0 6px 20px rgba(35, 41, 93, 0.05)' });

const LIGHT_TOURNAMENT_SECTIONS = new Set([
  'list',
  'detail',
  'squad-signup',
  'personal-signup',
  'projects',
  'registration-success',
  'registration-detail',
  'signup-rules',
  'match-detail',
]);

/** Which routes of the events area are drawn in the light palette, with dark status-bar icons. */
export function isLightTournamentPath(path: string | undefined): boolean {
  const section = path?.match(/^\/events\/([^/]*)/)?.[1];
  return section !== undefined && LIGHT_TOURNAMENT_SECTIONS.has(section);
}
