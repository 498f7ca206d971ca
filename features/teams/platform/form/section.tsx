import type { ReactNode } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { LightCard, LightCardTitle } from '@/ui/page/light-card';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

/** In a narrower window the label stands above its field. */
const ROOMY = 600;

type TeamFormSectionProps = { title: string; footnote?: string; children: ReactNode };

export function TeamFormSection({ title, footnote, children }: TeamFormSectionProps) {
  const isRoomy = useWindowDimensions().width >= ROOMY;
  return (
    <LightCard style={isRoomy && styles.row}>
      <View style={isRoomy && styles.label}>
        <LightCardTitle title={title} />
      </View>
      <View style={isRoomy && styles.field}>
        {children}
        {!!footnote && <Text style={styles.footnote}>{footnote}</Text>}
      </View>
    </LightCard>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  label: { width: 122, paddingTop: 14 },
  field: { flex: 1 },
  footnote: { marginTop: 8, color: TournamentColors.textMuted, fontSize: 12, lineHeight: 17 },
});
