import { StyleSheet } from 'react-native';

import { Dark } from '@/ui/kits';

const type = (fontSize: number, lineHeight: number) => Object.freeze({ fontSize, lineHeight });

/** The type scale of a profile and of the pages that an order passes through. */
export const PROFILE_CHECKOUT_TYPOGRAPHY = Object.freeze({
  heroTitle: type(20, 26),
  sectionTitle: type(16, 21),
  body: type(14, 20),
  support: type(12, 17),
  caption: type(11, 15),
  micro: type(10, 13),
  emphasis: type(20, 26),
  emphasisLarge: type(24, 30),
  button: type(14, 18),
});
const TYPE = PROFILE_CHECKOUT_TYPOGRAPHY;

/** Of prices and stars. */
export const GOLD = '#FFD479';

const { text, muted, onSoft } = Dark.skin;

export const texts = StyleSheet.create({
  heroTitle: { ...TYPE.heroTitle, color: text },
  sectionTitle: { ...TYPE.sectionTitle, color: text },
  /** The name that a row or card is about. */
  name: { ...TYPE.sectionTitle, color: text, fontWeight: '800' },
  emphasis: { ...TYPE.emphasis, color: text },
  body: { ...TYPE.body, color: text },
  label: { ...TYPE.body, color: muted },
  support: { ...TYPE.support, color: muted },
  caption: { ...TYPE.caption, color: muted },
  micro: { ...TYPE.micro, color: onSoft },
  button: { ...TYPE.button, color: text },
  price: { color: GOLD },
});
