import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';

import { Light } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { look } from '../kit/look';
import type { SquadMember } from '../squad-records';

type StateBoxProps = { message: string; actionLabel?: string; isWorking?: boolean; onAction?: () => void };

export const StateBox = ({ message, actionLabel, isWorking, onAction }: StateBoxProps) => (
  <Light.Card style={styles.box}>
    <Ionicons name="information-circle-outline" size={26} color={Light.skin.onSoft} />
    <Text style={styles.message}>{message}</Text>
    {!!actionLabel && <Light.Button look="soft" label={actionLabel} busy={isWorking} onPress={onAction} />}
  </Light.Card>
);

export function Avatar({ member, size }: { member: Pick<SquadMember, 'avatar' | 'nickname'>; size: number }) {
  return (
    <Picture
      source={member.avatar}
      // By code point: half an emoji is no letter.
      standIn={<Text style={[styles.initial, { fontSize: size * 0.4 }]}>{[...member.nickname][0] ?? '?'}</Text>}
      style={[look.picture, { width: size, height: size, borderRadius: size / 2 }]}
    />
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center' },
  message: { ...TEXT.body, color: Light.skin.text, textAlign: 'center' },
  initial: { color: Light.skin.onSoft, fontWeight: '800' },
});
