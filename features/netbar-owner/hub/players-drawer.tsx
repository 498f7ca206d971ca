import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NetbarOwnerPlayersLive } from '@/features/home-netbar/owner-players';
import { AppBackdrop, AppModal } from '@/ui/overlay/modal';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import type { OwnerIdentity } from './identity';

type PlayersDrawerProps = { identity: OwnerIdentity; visible: boolean; onClose: () => void };

/** A bare sheet: the panel brings its own handle, title and close button. */
export function PlayersDrawer({ identity: { venue, venueId, accountKey }, visible, onClose }: PlayersDrawerProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <AppModal animationType="slide" visible={visible} onRequestClose={onClose}>
      <AppBackdrop accessibilityLabel="关闭电竞师管理抽屉" style={styles.backdrop} onPress={onClose} />
      <KeyboardAvoidingView behavior="padding" style={styles.window}>
        <View aria-modal style={[styles.sheet, { paddingBottom: bottom + 8 }]}>
          <NetbarOwnerPlayersLive
            key={`players-${venueId}${accountKey}`}
            venueId={venueId}
            accountKey={accountKey}
            venueActive={venue.status === 'active'}
            onClose={onClose}
          />
        </View>
      </KeyboardAvoidingView>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  window: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', pointerEvents: 'box-none' },
  sheet: {
    width: '100%',
    maxWidth: HOME_LAYOUT.maxWidth,
    height: '73%',
    paddingTop: 10,
    paddingHorizontal: HOME_LAYOUT.inset,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: HOME_COLORS.surface,
  },
});
