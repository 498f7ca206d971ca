/*
 * Shows one row whose text follows the state of the application, and keeps the enrollment sheet in
 * a modal beside it. Both share one enrollment object: a press on the row calls its open, which
 * decides between the sheet and the hub, and the sheet works on the same state.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { AppModal } from '@/ui/overlay/modal';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { getNetbarEntryLabel } from './enrollment/rules';
import { EnrollmentSheet } from './enrollment/sheet';
import { useEnrollment } from './enrollment/use-enrollment';

/** A row of the me tab: it leads an owner to the hub, and everybody else to their application. */
export function NetbarEnrollmentLive() {
  const enrollment = useEnrollment();
  // standing outlives the sheet, so the label still holds after a close has emptied the status.
  const label = getNetbarEntryLabel(enrollment.standing);
  // A request to close the modal goes through enrollment.close, which does nothing while an
  // operation runs.
  return (
    <>
      <Press accessibilityLabel={label} style={styles.row} onPress={enrollment.open}>
        <View style={styles.plate}>
          <Ionicons name="storefront-outline" size={20} color={HOME_COLORS.primary} />
        </View>
        <Text style={[look.label, look.grow]}>{label}</Text>
        <Ionicons name="chevron-forward" size={18} color={HOME_COLORS.secondary} />
      </Press>
      <AppModal animationType="slide" visible={enrollment.isOpen} onRequestClose={enrollment.close}>
        <EnrollmentSheet enrollment={enrollment} />
      </AppModal>
    </>
  );
}

export { NetbarEnrollmentLive as NetbarEnrollmentEntry };

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: HOME_LAYOUT.radius,
    backgroundColor: HOME_COLORS.surface,
  },
  plate: { padding: 8, borderRadius: 12, backgroundColor: '#F1EAFF' },
});
