import { useId } from 'react';
import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

export type MeFeatureKind = 'checkin' | 'coupon';

const SHADOW = '#D9CCF7';
const TICKET =
  'M18 19H46a4 4 0 0 1 4 4v4a4 4 0 0 0 0 8v4a4 4 0 0 1-4 4H18a4 4 0 0 1-4-4v-4a4 4 0 0 0 0-8v-4a4 4 0 0 1 4-4Z';
const CALENDAR_PAGE = { x: 15.5, y: 17, width: 33, height: 31, rx: 6 };

/** Stands in one grid with the pictures of assets/art/me-services.svg: the two share tile, light and ink. */
export function MeFeatureIcon({ kind, size = 48 }: { kind: MeFeatureKind; size?: number }) {
  // In a browser gradients are looked up in the whole page, covered screens included.
  const own = useId().replace(/[^A-Za-z0-9]/g, '');
  const paint = { fill: `url(#meFill${own})`, ink: `url(#meInk${own})` };
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 64 64">
      <Defs>
        <LinearGradient id={`meTile${own}`} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor="#F9F5FF" />
          <Stop offset="1" stopColor="#E8E4FD" />
        </LinearGradient>
        <LinearGradient id={`meInk${own}`} gradientUnits="userSpaceOnUse" x1="16" y1="14" x2="48" y2="50">
          <Stop offset="0" stopColor="#BD7DF2" />
          <Stop offset="0.55" stopColor="#8852E5" />
          <Stop offset="1" stopColor="#5895EB" />
        </LinearGradient>
        <LinearGradient id={`meFill${own}`} gradientUnits="userSpaceOnUse" x1="32" y1="14" x2="32" y2="50">
          <Stop offset="0" stopColor="#FFFFFF" />
          <Stop offset="1" stopColor="#EBE0FF" />
        </LinearGradient>
      </Defs>
      <Rect x={3} y={4} width={58} height={58} rx={16} fill="#DFD8F6" />
      <Rect x={3} y={2} width={58} height={58} rx={16} fill={`url(#meTile${own})`} />
      <G fill="none" strokeWidth={2.8} strokeLinecap="round" strokeLinejoin="round">
        <Path d="M8 18Q8 7 19 7" stroke="#FFFFFF" strokeWidth={2} />
        {kind === 'coupon' ? <Coupon {...paint} /> : <Calendar {...paint} />}
      </G>
    </Svg>
  );
}

type Paint = { fill: string; ink: string };

const Coupon = ({ fill, ink }: Paint) => (
  <G transform="rotate(-8 32 32)">
    <Path d={TICKET} transform="translate(0 2)" fill={SHADOW} stroke={SHADOW} />
    <Path d={TICKET} fill={fill} stroke={ink} />
    <Path d="M37 25L27 37" stroke={ink} />
    <Circle cx={27} cy={26.5} r={2.5} fill={ink} />
    <Circle cx={37} cy={35.5} r={2.5} fill={ink} />
  </G>
);

const Calendar = ({ fill, ink }: Paint) => (
  <>
    <Rect {...CALENDAR_PAGE} transform="translate(0 2)" fill={SHADOW} stroke={SHADOW} />
    <Rect {...CALENDAR_PAGE} fill={fill} stroke={ink} />
    <Path d="M16 26H48M24 13V20M40 13V20" stroke={ink} />
    <Path d="M25.5 36.5L30.5 41L39 32.5" stroke={ink} strokeWidth={3.4} />
  </>
);
