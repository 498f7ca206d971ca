import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { Light } from '@/ui/kits';

/** The second way on from a record. */
export const OutlinedButton = (button: Pick<ComponentProps<typeof Light.Button>, 'label' | 'onPress'>) => (
  <Light.Button look="soft" {...button} style={styles.outlined} />
);

const styles = StyleSheet.create({
  outlined: { borderWidth: 1, borderColor: Light.skin.onSoft, backgroundColor: Light.skin.card },
});
