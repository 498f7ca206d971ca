import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import { Picture } from '@/ui/media/picture';
import { useNativeDriver } from '@/ui/native-driver';
import { AppModal } from '@/ui/overlay/modal';
import { Press } from '@/ui/skinned/press';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { SquareGoods } from '../records';

export const PACKET_RED = '#C93A33';
const GOLD = '#FFE2A8';
const INK = '#8C2A12';
const TURN_MS = 1000;

type Face = { is: 'closed' | 'cover' } | { is: 'turning' | 'turning unseen' | 'result'; amount: string };

/** From the cover over a whole turn to what was won. */
export function useEnvelope(claim: () => Promise<string | null>) {
  const [face, setFace] = useState<Face>({ is: 'closed' });
  const [alert, setAlert] = useState('');
  const [progress] = useState(() => new Animated.Value(0));

  useEffect(() => {
    if (face.is !== 'turning' && face.is !== 'turning unseen') return;
    Animated.timing(progress, { toValue: 1, duration: TURN_MS, useNativeDriver }).start();
    // Not at the animation's end: a window that is still fading out stops the animation when it goes.
    const timer = setTimeout(() => setFace({ is: 'result', amount: face.amount }), TURN_MS);
    return () => {
      clearTimeout(timer);
      progress.setValue(0);
    };
  }, [face, progress]);

  function rest(is: 'closed' | 'cover') {
    setAlert('');
    setFace({ is });
  }

  async function open() {
    try {
      const amount = await claim();
      if (amount === null) return;
      setAlert('');
      // Closed while the service was asked, it comes back with the result.
      setFace((now) => ({ is: now.is === 'closed' ? 'turning unseen' : 'turning', amount }));
    } catch (error) {
      setAlert(errorText(error, '红包领取失败'));
    }
  }

  return { face, alert, progress, open, show: () => rest('cover'), close: () => rest('closed') };
}

type RedEnvelopeProps = {
  envelope: ReturnType<typeof useEnvelope>;
  item: SquareGoods;
  moneyName: string;
  isOpening: boolean;
};

export function RedEnvelope({ envelope, item, moneyName, isOpening }: RedEnvelopeProps) {
  const { face, alert, progress, open, close } = envelope;
  const { top } = useSafeAreaInsets();
  const rotateY = progress.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <AppModal
      animationType="fade"
      label="红包"
      visible={face.is !== 'closed' && face.is !== 'turning unseen'}
      onRequestClose={close}
    >
      <View aria-modal style={styles.dimming}>
        <Animated.View style={[styles.envelope, { transform: [{ perspective: 800 }, { rotateY }] }]}>
          <View style={styles.flap} />
          {face.is === 'result' ? (
            <Result amount={face.amount} moneyName={moneyName} onClose={close} />
          ) : (
            <Cover item={item} isBusy={isOpening || face.is === 'turning'} onOpen={open} />
          )}
          <Press accessibilityLabel="关闭红包" disabled={isOpening} style={styles.close} onPress={close}>
            <MaterialCommunityIcons name="close" size={22} color={GOLD} />
          </Press>
        </Animated.View>
        {alert !== '' && (
          <View style={[styles.alert, { top: top + 56 }]}>
            <Text accessibilityRole="alert" numberOfLines={2} style={styles.alertText}>
              {alert}
            </Text>
          </View>
        )}
      </View>
    </AppModal>
  );
}

function Cover({ item, isBusy, onOpen }: { item: SquareGoods; isBusy: boolean; onOpen: () => void }) {
  return (
    <>
      <View style={styles.upper}>
        <Picture
          source={item.userAvatar}
          standIn={<MaterialCommunityIcons name="gift" size={38} color={PACKET_RED} />}
          style={styles.avatar}
        />
        <Text numberOfLines={1} style={styles.line}>
          {item.userName}
        </Text>
        <Text style={styles.greeting}>恭喜发财</Text>
      </View>
      <Press
        accessibilityLabel="開红包"
        aria-busy={isBusy}
        disabled={isBusy}
        style={[styles.golden, styles.seal]}
        onPress={onOpen}
      >
        {isBusy ? <Spinner size="small" color={INK} /> : <Text style={styles.sealText}>開</Text>}
      </Press>
    </>
  );
}

function Result({ amount, moneyName, onClose }: { amount: string; moneyName: string; onClose: () => void }) {
  return (
    <>
      <View style={styles.upper}>
        <Text style={styles.line}>- 恭喜您获得 -</Text>
        <View style={styles.won}>
          <Text style={styles.amount}>{amount}</Text>
          <Text style={styles.line}>{`个${moneyName}`}</Text>
        </View>
        <Text style={styles.line}>已存入钱包，可直接体现</Text>
      </View>
      <Press accessibilityLabel="关闭红包结果" style={[styles.golden, styles.done]} onPress={onClose}>
        <Text style={styles.doneText}>知道了</Text>
      </Press>
    </>
  );
}

const FLAP_HEIGHT = 300;
const SEAL = 90;

const styles = StyleSheet.create({
  dimming: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.66)' },
  envelope: {
    width: '84%',
    maxWidth: 420,
    minHeight: 420,
    alignItems: 'center',
    overflow: 'hidden',
    paddingHorizontal: 24,
    borderRadius: 20,
    backgroundColor: '#CB342E',
  },
  flap: {
    position: 'absolute',
    top: 0,
    left: -70,
    right: -70,
    height: FLAP_HEIGHT,
    borderBottomLeftRadius: 240,
    borderBottomRightRadius: 240,
    backgroundColor: PACKET_RED,
  },
  close: { position: 'absolute', top: 4, right: 4, padding: 11 },
  upper: {
    height: FLAP_HEIGHT - SEAL / 2,
    alignItems: 'center',
    alignSelf: 'stretch',
    justifyContent: 'center',
    gap: 12,
    paddingTop: 16,
  },
  avatar: { width: 80, height: 80, borderRadius: 40, backgroundColor: GOLD },
  line: { ...TEXT.label, maxWidth: '100%', color: GOLD },
  greeting: { color: GOLD, fontSize: 26, lineHeight: 34, fontWeight: '800' },
  golden: { alignItems: 'center', justifyContent: 'center', backgroundColor: GOLD },
  seal: { width: SEAL, height: SEAL, borderRadius: SEAL / 2 },
  sealText: { color: INK, fontSize: 38, lineHeight: 48, fontWeight: '800' },
  won: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  amount: { color: '#FFFFFF', fontSize: 48, lineHeight: 60, fontWeight: '900' },
  done: { height: 46, alignSelf: 'stretch', marginTop: 'auto', marginBottom: 36, borderRadius: 23 },
  doneText: { ...TEXT.title, color: INK, fontWeight: '800' },
  alert: {
    position: 'absolute',
    maxWidth: '84%',
    paddingVertical: 10,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: '#FFF1F0',
  },
  alertText: { ...TEXT.body, color: '#B3261E', textAlign: 'center' },
});
