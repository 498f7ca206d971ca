import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View, type ViewInstance } from 'react-native';

import { prizeImageSource } from '@/features/home-netbar/lottery-rules';
import { LOTTERY_COLORS, netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import type { IoniconName } from '@/ui/icon-names';
import { Home } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

export function IconPlate({ icon, isMuted }: { icon: IoniconName; isMuted?: boolean }) {
  return (
    <View aria-hidden style={[styles.plate, isMuted && styles.mutedPlate]}>
      <Ionicons name={icon} size={22} color={isMuted ? HOME_COLORS.secondary : HOME_COLORS.primary} />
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
  /** The action runs. */
  isBusy: boolean;
  isLocked: boolean;
  /** Bars the action alone. */
  isBarred?: boolean;
  onConfirm: () => void;
  onCancel?: () => void;
};

/** For one that a press has opened, maybe below the window's edge. Only a browser can do this. */
const showWhole = (question: (ViewInstance & { scrollIntoView?: (to: object) => void }) | null) =>
  question?.scrollIntoView?.({ block: 'nearest' });

export function Question({ title, note, action, isBusy, isLocked, isBarred, onConfirm, onCancel }: QuestionProps) {
  return (
    <View ref={onCancel && showWhole} accessibilityLiveRegion="polite">
      <Home.Card title={title} style={styles.question}>
        <Text style={look.text}>{note}</Text>
        <View style={look.row}>
          <Home.Button
            label={action}
            busy={isBusy}
            disabled={isLocked || isBarred}
            style={look.grow}
            onPress={onConfirm}
          />
          {onCancel && <Home.Button look="soft" label="取消" disabled={isLocked} onPress={onCancel} />}
        </View>
      </Home.Card>
    </View>
  );
}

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
});
