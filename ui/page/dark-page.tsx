import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { StatusBar } from './status-bar';

/** Begins in the colour that lies above it: of the status bar's band, or of a dark header. */
export const DarkPage = ({ children }: { children: ReactNode }) => (
  <LinearGradient
    colors={['#050A18', '#151042', '#070B1F', '#050A18']}
    locations={[0, 0.1, 0.5, 1]}
    style={styles.page}
  >
    <StatusBar style="light" />
    {children}
  </LinearGradient>
);

const styles = StyleSheet.create({
  page: { flex: 1 },
});
