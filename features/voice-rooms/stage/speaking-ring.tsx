import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { usePart } from '@/core/store';
import { Looping } from '@/ui/looping';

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

const BEAT_MS = 1100;

function Ring({ seat, size, growth }: RingProps) {
  // All rings beat together.
  const [delay] = useState(() => BEAT_MS - (Date.now() % BEAT_MS));
  return (
    <Looping
      testID={`voice-speaking-${seat.uid}`}
      motion={{ times: [0, BEAT_MS], easing: 'out', delay, opacity: [0.82, 0.08], transform: { scale: [1, growth] } }}
      style={[styles.ring, { width: size, height: size, borderRadius: size / 2 }]}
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
