import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { Light } from '@/ui/kits';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

const { skin, Card } = Light;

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
  <Card>
    <PageState
      is={action.actionLabel ? 'failed' : 'empty'}
      icon="information-circle-outline"
      text={message}
      {...action}
    />
  </Card>
);

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  tile: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: skin.soft,
  },
  words: { flex: 1 },
  title: { ...TEXT.title, color: skin.text, fontWeight: '800' },
  subtitle: { ...TEXT.note, color: skin.muted },
});
