import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Press, type PressProps } from '@/ui/skinned/press';

import { Publish, skin } from './look';

type GlyphButtonProps = PressProps & { icon: MaterialIconName; size?: number; ground?: string };

/** A finger may miss its disc by a little. */
export function GlyphButton({ icon, size = 34, ground = skin.soft, style, ...rest }: GlyphButtonProps) {
  return (
    <Press {...rest} style={[styles.reach, style]}>
      <View style={[styles.disc, { width: size, height: size, backgroundColor: ground }]}>
        <MaterialCommunityIcons name={icon} size={Math.round(size * 0.58)} color={skin.text} />
      </View>
    </Press>
  );
}

/** On the corner of what it removes. */
export const RemoveButton = ({ style, ...rest }: Omit<GlyphButtonProps, 'icon'>) => (
  <GlyphButton icon="close" size={24} ground="rgba(5, 10, 24, 0.72)" {...rest} style={[styles.remove, style]} />
);

export const Chevron = () => <MaterialCommunityIcons name="chevron-right" size={20} color={skin.muted} />;

/** Nothing without a text. */
export function Alert({ text, children }: { text: string; children?: ReactNode }) {
  if (!text) return null;
  return (
    <View style={styles.alert}>
      <MaterialCommunityIcons name="alert-circle-outline" size={18} color={skin.danger} />
      <View style={styles.alertText}>
        <Publish.ErrorLine text={text} />
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  reach: { margin: -6, padding: 6 },
  disc: { alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  remove: { position: 'absolute', top: 6, right: 6 },
  alert: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 10,
    backgroundColor: 'rgba(229, 72, 77, 0.14)',
  },
  alertText: { flex: 1 },
});
