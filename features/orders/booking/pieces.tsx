import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import { StatusBar } from '@/ui/page/status-bar';
import { Text } from '@/ui/text';

import { shared } from '../styles';

/** On the ground of the stack's dark header. */
export const BookingPage = ({ children }: { children: ReactNode }) => (
  <View style={styles.page}>
    <StatusBar style="light" />
    {children}
  </View>
);

export const Card = ({ title, aside, children }: { title?: string; aside?: ReactNode; children: ReactNode }) => (
  <View style={shared.card}>
    {!!title && (
      <View style={shared.row}>
        <Text accessibilityRole="header" style={[shared.title, shared.wide]}>
          {title}
        </Text>
        {aside}
      </View>
    )}
    {children}
  </View>
);

export const DetailRow = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.detail}>
    <Text style={shared.label}>{label}</Text>
    <Text style={[shared.body, styles.value]}>{value}</Text>
  </View>
);

export const Diamond = ({ size = 16 }) => (
  <Image accessibilityLabel="" source={require('@/assets/images/diamond.png')} style={{ width: size, height: size }} />
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLORS.ground },
  detail: { flexDirection: 'row', gap: 16 },
  value: { flex: 1, textAlign: 'right' },
});
