import Ionicons from '@expo/vector-icons/Ionicons';
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { panelStyles } from '@/features/home-netbar/panel-styles';
import { AppModal } from '@/ui/overlay/modal';
import { Text } from '@/ui/text';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { createEnrollment } from './enrollment/enrollment';
import { getNetbarEntryLabel } from './enrollment/rules';
import { EnrollmentSheet } from './enrollment/sheet';

/** A row of the me tab: it leads an owner to the hub, and everybody else to their application. */
export function NetbarEnrollmentLive() {
  const [enrollment] = useState(createEnrollment);
  const state = useStore(enrollment);
  const label = getNetbarEntryLabel(state.standing);

  useFocusEffect(
    useCallback(() => {
      void enrollment.focus();
      return enrollment.blur;
    }, [enrollment]),
  );

  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        onPress={enrollment.open}
      >
        <View style={styles.plate}>
          <Ionicons name="storefront-outline" size={20} color={HOME_COLORS.primary} />
        </View>
        <Text style={[panelStyles.name, panelStyles.grow]}>{label}</Text>
        <Ionicons name="chevron-forward" size={18} color={HOME_COLORS.secondary} />
      </Pressable>
      <AppModal animationType="slide" visible={state.isOpen} onRequestClose={enrollment.close}>
        <EnrollmentSheet state={state} enrollment={enrollment} />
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
  pressed: { opacity: 0.75 },
  plate: { padding: 8, borderRadius: 12, backgroundColor: '#F1EAFF' },
});
