import { LinearGradient } from 'expo-linear-gradient';
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { useNativeDriver } from '@/ui/native-driver';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { tabStyles } from './look';

const RIM = 2;
const ONE_TURN = { toValue: 1, duration: 3400, easing: Easing.linear, useNativeDriver };
const LIGHTS = ['#72E7FF00', '#72E7FF', '#72E7FF00', '#FF78DC00', '#FF78DC', '#FF78DC00'] as const;
const LIGHT_PLACES = [0, 0.14, 0.28, 0.5, 0.64, 0.78] as const;

/** A sheet with two bands of light turns behind the panel, and shows only along the rim. */
export function PeipeiCenterAnimatedButton({ onPress }: { onPress: () => void }) {
  const [turn] = useState(() => new Animated.Value(0));

  useFocusEffect(
    useCallback(() => {
      const loop = Animated.loop(Animated.timing(turn, ONE_TURN));
      loop.start();
      return () => {
        loop.stop();
        turn.setValue(0);
      };
    }, [turn]),
  );

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <Press accessibilityLabel="打开陪陪中心" style={styles.button} onPress={onPress}>
      <View style={[StyleSheet.absoluteFill, tabStyles.centred]}>
        <Animated.View style={[styles.sheet, { transform: [{ rotate }] }]}>
          <LinearGradient
            colors={LIGHTS}
            locations={LIGHT_PLACES}
            start={{ x: 0, y: 0.5 }}
            end={{ x: 1, y: 0.5 }}
            style={StyleSheet.absoluteFill}
          />
        </Animated.View>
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
  label: { color: HOME_COLORS.surface, fontSize: 17, lineHeight: 24, fontWeight: '800', letterSpacing: 2 },
});
