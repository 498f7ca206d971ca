import { StyleSheet } from 'react-native';

import { COMPANION_COLORS } from '../colors';
import { PROFILE_CHECKOUT_TYPOGRAPHY as TYPE } from '../typography';

const { text, secondary } = COMPANION_COLORS;

export const texts = StyleSheet.create({
  heroTitle: { ...TYPE.heroTitle, color: text },
  sectionTitle: { ...TYPE.sectionTitle, color: text },
  emphasis: { ...TYPE.emphasis, color: text },
  button: { ...TYPE.button, color: '#FFFFFF' },
  body: { ...TYPE.body, color: text },
  support: { ...TYPE.support, color: secondary },
  caption: { ...TYPE.caption, color: secondary },
  micro: { ...TYPE.micro, color: '#D5BBFF' },
});
