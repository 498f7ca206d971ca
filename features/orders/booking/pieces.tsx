import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';

import { texts } from '../texts';

type CardProps = { title?: string; aside?: ReactNode; children: ReactNode };

/** The kit's, with a title of the type scale that a profile shares with the pages of an order. */
export const Card = ({ title, aside, children }: CardProps) => (
  <Dark.Card>
    {!!title && (
      <View style={styles.head}>
        <Text accessibilityRole="header" style={[texts.sectionTitle, styles.title]}>
          {title}
        </Text>
        {aside}
      </View>
    )}
    {children}
  </Dark.Card>
);

export const DetailRow = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.detail}>
    <Text style={texts.label}>{label}</Text>
    <Text style={[texts.body, styles.value]}>{value}</Text>
  </View>
);

export const Diamond = ({ size = 16 }) => (
  <Image source={require('@/assets/images/diamond.png')} style={{ width: size, height: size }} />
);

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  detail: { flexDirection: 'row', gap: 16 },
  value: { flex: 1, textAlign: 'right' },
});
