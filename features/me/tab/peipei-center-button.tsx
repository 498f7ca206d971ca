import { LinearGradient } from 'expo-linear-gradient';
import { useIsFocused } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Looping } from '@/ui/looping';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { tabStyles } from './look';

const RIM = 2;
const TURN = { times: [0, 3400], transform: { rotate: ['0deg', '360deg'] } };
const LIGHTS = ['#72E7FF00', '#72E7FF', '#72E7FF00', '#FF78DC00', '#FF78DC', '#FF78DC00'] as const;
const LIGHT_PLACES = [0, 0.14, 0.28, 0.5, 0.64, 0.78] as const;

/** A sheet with two bands of light turns behind the panel, and shows only along the rim. */
export function PeipeiCenterAnimatedButton({ onPress }: { onPress: () => void }) {
  const isFocused = useIsFocused();
  return (
    <Press accessibilityLabel="打开陪陪中心" style={styles.button} onPress={onPress}>
      <View style={[StyleSheet.absoluteFill, tabStyles.centred]}>
        <Looping motion={TURN} isRunning={isFocused} style={styles.sheet}>
          <LinearGradient
            colors={LIGHTS}
            locations={LIGHT_PLACES}
            start={{ x: 0, y: 0.5 }}
            end={{ x: 1, y: 0.5 }}
            style={StyleSheet.absoluteFill}
          />
        </Looping>
      </View>
      <View style={[styles.panel, tabStyles.centred]}>
        <Text style={styles.label}>陪陪中心</Text>
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  button: { padding: RIM, borderRadius: HOME_LAYOUT.radius, overflow: 'hidden', backgroundColor: '#B792FA' },
  sheet: { width: '160%', aspectRatio: 1 },
  panel: { minHeight: 56 - 2 * RIM, borderRadius: HOME_LAYOUT.radius - RIM, backgroundColor: HOME_COLORS.primary },
  label: { ...TEXT.heading, color: HOME_COLORS.surface, fontWeight: '800', letterSpacing: 2 },
});
