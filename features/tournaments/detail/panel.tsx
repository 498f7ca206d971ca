import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TournamentColors, TournamentShadow } from '@/ui/tokens';

export const Panel = ({ children }: { children: ReactNode }) => <View style={styles.panel}>{children}</View>;

type SectionTitleProps = { icon: IoniconName; title: string; subtitle?: string };

export function SectionTitle({ icon, title, subtitle }: SectionTitleProps) {
  return (
    <View style={styles.heading}>
      <View style={styles.tile}>
        <Ionicons name={icon} size={17} color={TournamentColors.accent} />
      </View>
      <View style={styles.words}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
      </View>
    </View>
  );
}

type StateBoxProps = { message: string; actionLabel?: string; onActionPress?: () => void };

/** Stands where content is loading, has failed to load or doesn't exist. */
export const StateBox = ({ message, ...action }: StateBoxProps) => (
  <View style={styles.state}>
    <PageState
      is={action.actionLabel ? 'failed' : 'empty'}
      icon="information-circle-outline"
      text={message}
      {...action}
    />
  </View>
);

const styles = StyleSheet.create({
  panel: {
    gap: 12,
    padding: 14,
    borderRadius: 16,
    backgroundColor: TournamentColors.surface,
    ...TournamentShadow,
  },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  tile: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: TournamentColors.accentSoft,
  },
  words: { flex: 1 },
  title: { color: TournamentColors.text, fontSize: 16, lineHeight: 22, fontWeight: '800' },
  subtitle: { color: TournamentColors.textMuted, fontSize: 12, lineHeight: 17 },
  state: {
    borderWidth: 1,
    borderColor: TournamentColors.line,
    borderRadius: 14,
    backgroundColor: TournamentColors.surface,
  },
});
