import { StyleSheet } from 'react-native';

import { VOICE_ROOM_COLORS as COLORS } from '../room/rules';

/** Recipients, gifts and quantities all show in the same way that they are chosen. */
export const choiceStyles = StyleSheet.create({
  pill: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 18,
    borderColor: 'transparent',
    backgroundColor: COLORS.surfaceRaised,
  },
  chosen: { borderColor: COLORS.pink, backgroundColor: 'rgba(255, 125, 168, 0.14)' },
  text: { color: COLORS.muted, fontSize: 13, fontWeight: '700' },
  chosenText: { color: COLORS.pink },
});
