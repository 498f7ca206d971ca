import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { COMPANION_COLORS as COLORS, DARK_CARD } from '@/features/companions/colors';
import { PROFILE_CHECKOUT_TYPOGRAPHY as TYPE } from '@/features/companions/typography';
import { StatusBar } from '@/ui/page/status-bar';
import { Text } from '@/ui/text';

/** On the ground of the stack's dark header. */
export const BookingPage = ({ children }: { children: ReactNode }) => (
  <View style={styles.page}>
    <StatusBar style="light" />
    {children}
  </View>
);

export const Card = ({ title, aside, children }: { title?: string; aside?: ReactNode; children: ReactNode }) => (
  <View style={styles.card}>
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

export const shared = StyleSheet.create({
  column: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wide: { flex: 1, minWidth: 0 },
  heading: { ...TYPE.heroTitle, color: COLORS.text },
  title: { ...TYPE.sectionTitle, color: COLORS.text },
  body: { ...TYPE.body, color: COLORS.text },
  label: { ...TYPE.body, color: COLORS.secondary },
  support: { ...TYPE.support, color: COLORS.muted },
  link: { ...TYPE.button, color: COLORS.accent },
  price: { color: COLORS.price },
  error: { ...TYPE.body, color: '#FF7A9C' },
  divided: { paddingTop: 12, borderTopWidth: 1, borderColor: COLORS.border },
  pressed: { opacity: 0.7 },
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLORS.ground },
  card: { ...DARK_CARD, gap: 12, padding: 14 },
  detail: { flexDirection: 'row', gap: 16 },
  value: { flex: 1, textAlign: 'right' },
  button: { height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 24 },
  buttonLabel: { ...TYPE.sectionTitle, color: '#FFFFFF' },
});
