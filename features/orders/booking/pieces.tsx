import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import { PROFILE_CHECKOUT_TYPOGRAPHY as TYPE } from '@/features/companions/typography';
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
  <Image source={require('@/assets/images/diamond.png')} style={{ width: size, height: size }} />
);

type MainButtonProps = { label: string; isBusy?: boolean; onPress: () => void };

export const MainButton = ({ label, isBusy, onPress }: MainButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    aria-busy={isBusy}
    disabled={isBusy}
    style={({ pressed }) => (pressed || isBusy) && shared.pressed}
    onPress={onPress}
  >
    <LinearGradient colors={COLORS.violet} start={[0, 0]} end={[1, 0]} style={styles.button}>
      {isBusy ? <ActivityIndicator color="#FFFFFF" /> : <Text style={styles.buttonLabel}>{label}</Text>}
    </LinearGradient>
  </Pressable>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLORS.ground },
  detail: { flexDirection: 'row', gap: 16 },
  value: { flex: 1, textAlign: 'right' },
  button: { height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 24 },
  buttonLabel: { ...TYPE.sectionTitle, color: '#FFFFFF' },
});
