import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Home } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { netbarLotteryStyles as look } from '../venue-look';
import type { NetbarPlayer } from './rules';

/** Picture, name and number; takes the room that its row leaves. */
export function PlayerIdentity({ player }: { player: NetbarPlayer }) {
  return (
    <View style={[look.row, look.grow]}>
      <Picture
        source={player.avatar}
        standIn={<MaterialCommunityIcons name="account" size={26} color={HOME_COLORS.primaryEnd} />}
        style={styles.avatar}
      />
      <View style={look.grow}>
        <Text numberOfLines={1} style={look.label}>
          {player.nickname || '电竞师'}
        </Text>
        <Text style={styles.number}>Talvo号 {player.talvo_id || '—'}</Text>
      </View>
    </View>
  );
}

type ConfirmBoxProps = {
  title?: string;
  question: string;
  confirmLabel: string;
  isBusy: boolean;
  mayConfirm?: boolean;
  onConfirm: () => void;
  onCancel: () => void;
};

export function ConfirmBox({ title, question, confirmLabel, isBusy, mayConfirm = true, ...on }: ConfirmBoxProps) {
  return (
    <View accessibilityLiveRegion="polite" style={look.wash}>
      {!!title && <Text style={look.label}>{title}</Text>}
      <Text style={look.text}>{question}</Text>
      <View style={look.row}>
        <Home.Button look="soft" label="取消" disabled={isBusy} style={look.grow} onPress={on.onCancel} />
        <Home.Button
          label={confirmLabel}
          busy={isBusy && '处理中…'}
          disabled={!mayConfirm}
          style={look.grow}
          onPress={on.onConfirm}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  avatar: { width: 42, height: 42, borderRadius: 21, backgroundColor: '#F1EAFF' },
  number: { ...TEXT.note, color: HOME_COLORS.secondary },
});
