/*
 * Lays out one titled block of the team form and adapts it to the window width. The title with its
 * coloured mark stands beside the children in a wide window and above them in a narrow one.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { Team } from '../kit';

/** In a narrower window the label stands above its field. */
const ROOMY = 600;

type TeamFormSectionProps = { title: string; footnote?: string; children: ReactNode };

export function TeamFormSection({ title, footnote, children }: TeamFormSectionProps) {
  // The bound is inclusive: 600 gives a row, 599 a stack. The hook renders again when the window
  // is resized or turned, and React Native ignores the false left in the style arrays.
  const isRoomy = useWindowDimensions().width >= ROOMY;
  return (
    <Team.Card style={isRoomy && styles.row}>
      <View style={[styles.head, isRoomy && styles.label]}>
        <View style={styles.mark} />
        <View style={styles.fill}>
          <Team.Heading text={title} />
        </View>
      </View>
      <View style={isRoomy && styles.fill}>
        {children}
        {!!footnote && <Text style={styles.footnote}>{footnote}</Text>}
      </View>
    </Team.Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 0 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { width: 122, height: 50 },
  mark: { width: 4, height: 16, borderRadius: 2, backgroundColor: Team.skin.onSoft },
  fill: { flex: 1 },
  footnote: { ...TEXT.note, marginTop: 8, color: Team.skin.muted },
});
