import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { LOTTERY_COLORS, netbarLotteryStyles } from '@/features/home-netbar/lottery-styles';
import { PanelButton } from '@/features/home-netbar/panel-button';
import { IconButton } from '@/features/home-netbar/panel-pieces';
import type { IoniconName } from '@/ui/icon-names';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { prizeImageSource } from './pool';

export function IconPlate({ icon, isMuted }: { icon: IoniconName; isMuted?: boolean }) {
  return (
    <View aria-hidden style={[styles.plate, isMuted && styles.mutedPlate]}>
      <Ionicons name={icon} size={22} color={isMuted ? HOME_COLORS.secondary : HOME_COLORS.primary} />
    </View>
  );
}

type HeadingProps = { title: string; note: string; refreshLabel: string; disabled?: boolean; onRefresh: () => void };

export function Heading({ title, note, refreshLabel, disabled, onRefresh }: HeadingProps) {
  return (
    <View style={netbarLotteryStyles.heading}>
      <View style={prizeStyles.grow}>
        <Text accessibilityRole="header" style={netbarLotteryStyles.title}>
          {title}
        </Text>
        <Text style={netbarLotteryStyles.note}>{note}</Text>
      </View>
      <IconButton icon="refresh" label={refreshLabel} disabled={disabled} onPress={onRefresh} />
    </View>
  );
}

export function PrizeImage({ image }: { image: string }) {
  const gift = <Ionicons name="gift-outline" size={24} color={HOME_COLORS.primaryEnd} />;
  return <Picture source={prizeImageSource(image)} standIn={gift} style={styles.image} />;
}

type QuestionProps = {
  title?: string;
  note: string;
  action: string;
  isLocked: boolean;
  /** Bars the action alone. */
  isBarred?: boolean;
  onConfirm: () => void;
  onCancel?: () => void;
};

export function Question({ title, note, action, isLocked, isBarred, onConfirm, onCancel }: QuestionProps) {
  return (
    <View accessibilityLiveRegion="polite" style={[netbarLotteryStyles.confirm, styles.question]}>
      {!!title && <Text style={netbarLotteryStyles.label}>{title}</Text>}
      <Text style={styles.questionNote}>{note}</Text>
      <View style={prizeStyles.row}>
        <PanelButton
          look="main"
          label={action}
          disabled={isLocked || isBarred}
          style={prizeStyles.grow}
          onPress={onConfirm}
        />
        {onCancel && <PanelButton look="link" label="取消" disabled={isLocked} onPress={onCancel} />}
      </View>
    </View>
  );
}

export const prizeStyles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1, minWidth: 0 },
  empty: { alignItems: 'center', gap: 8, paddingVertical: 32 },
});

const styles = StyleSheet.create({
  plate: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: '#EFE8FF',
  },
  mutedPlate: { backgroundColor: HOME_COLORS.muted },
  image: { width: 52, height: 52, borderRadius: 12, backgroundColor: LOTTERY_COLORS.wash },
  question: { borderColor: HOME_COLORS.primaryEnd },
  questionNote: { color: HOME_COLORS.text, fontSize: 14, lineHeight: 21 },
});
