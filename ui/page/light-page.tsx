import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { TournamentColors } from '../tokens';

/** Begins in the colour that lies behind the status bar. */
export const LightPage = ({ children }: { children: ReactNode }) => (
  <LinearGradient
    colors={['#F4F7FD', TournamentColors.backgroundTint, TournamentColors.background]}
    locations={[0, 0.15, 1]}
    style={styles.page}
  >
    {children}
  </LinearGradient>
);

const styles = StyleSheet.create({ page: { flex: 1 } });
