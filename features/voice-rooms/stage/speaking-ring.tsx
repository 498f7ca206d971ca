import { useEffect } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';

import { usePart } from '@/core/store';
import { useNativeDriver } from '@/ui/native-driver';

import { isVoiceRoomSeatSpeaking } from '../audio/speakers';
import type { VoiceRoomSeat } from '../records';
import { VOICE_ROOM_COLORS } from '../room/rules';
import { useVisit } from '../room/visit';

type RingProps = { seat: VoiceRoomSeat; size: number; growth: number };

/** Listens by itself, so that the reports of who speaks draw nothing but the ring that comes or goes. */
export function SpeakingRing(props: RingProps) {
  const { sound } = useVisit();
  const speaks = usePart(sound.state, ({ speakingUids }) => isVoiceRoomSeatSpeaking(props.seat, speakingUids));
  return speaks && <Ring {...props} />;
}

/** All rings beat together, and only while there is one. */
const pulse = new Animated.Value(0);
const opacity = pulse.interpolate({ inputRange: [0, 1], outputRange: [0.82, 0.08] });
let rings = 0;

function joinPulse() {
  if (rings++ === 0) {
    const beat = { toValue: 1, duration: 1100, easing: Easing.out(Easing.quad), isInteraction: false };
    Animated.loop(Animated.timing(pulse, { ...beat, useNativeDriver })).start();
  }
  return () => {
    // Setting the value ends the loop.
    if (--rings === 0) pulse.setValue(0);
  };
}

function Ring({ seat, size, growth }: RingProps) {
  useEffect(() => joinPulse(), []);
  const scale = pulse.interpolate({ inputRange: [0, 1], outputRange: [1, growth] });
  return (
    <Animated.View
      testID={`voice-speaking-${seat.uid}`}
      style={[styles.ring, { width: size, height: size, borderRadius: size / 2, opacity, transform: [{ scale }] }]}
    />
  );
}

const styles = StyleSheet.create({
  ring: {
    position: 'absolute',
    borderWidth: 2,
    borderColor: VOICE_ROOM_COLORS.cyan,
    backgroundColor: 'rgba(85, 214, 255, 0.28)',
  },
});
