/*
 * Holds the inputs of the team form: a titled text field, the choice of size and the row that
 * opens the region picker. None keeps a value of its own; each shows what it is given and reports
 * through its callback, so the form's draft remains the single source.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { Team } from '../kit';
import { countCodePoints } from './form';
import { TeamFormSection } from './section';

/**
 * The sizes on offer. A value outside them, such as 120, leaves every option unchecked until one
 * is pressed.
 */
const TEAM_SIZES = [50, 100, 150, 200];

type TextSectionProps = {
  /**
   * Both the section's heading and the field's accessibility label.
   */
  title: string;
  placeholder: string;
  footnote?: string;
  maxLength: number;
  /** With a counter. */
  multiline?: boolean;
  editable: boolean;
  value: string;
  onChangeText: (text: string) => void;
};

/**
 * All props but the title and footnote go on to the field. The counter counts code points, as the
 * form's check of the name does: a simple emoji adds 1, though its string length is 2. A field of
 * one line gets no note.
 */
export const TextSection = ({ title, footnote, ...input }: TextSectionProps) => (
  <TeamFormSection title={title} footnote={footnote}>
    <Team.Field
      {...input}
      accessibilityLabel={title}
      note={input.multiline ? `${countCodePoints(input.value)}/${input.maxLength}` : undefined}
    />
  </TeamFormSection>
);

/**
 * Pressing the option that is already chosen reports it again, so onChange must bear a repeated
 * value.
 */
export const SizeOptions = ({ value, onChange }: { value: number; onChange: (size: number) => void }) => (
  <View accessibilityRole="radiogroup" style={styles.sizes}>
    {TEAM_SIZES.map((size) => (
      <Press
        key={size}
        accessibilityRole="radio"
        accessibilityLabel={`${size}人`}
        aria-checked={size === value}
        style={[Team.fieldFrame, styles.size, size === value && styles.chosenSize]}
        onPress={() => onChange(size)}
      >
        <Text style={[styles.text, size === value && styles.chosenText]}>{size}</Text>
      </Press>
    ))}
  </View>
);

/**
 * text is shown either way; isChosen tells a real region from a prompt, which is drawn muted.
 */
type RegionRowProps = { text: string; isChosen: boolean; disabled: boolean; onPress: () => void };

export const RegionRow = ({ text, isChosen, disabled, onPress }: RegionRowProps) => (
  <Press accessibilityLabel={text} disabled={disabled} style={[Team.fieldFrame, styles.region]} onPress={onPress}>
    <MaterialCommunityIcons name="map-marker-outline" size={18} color={Team.skin.onSoft} />
    <Text numberOfLines={1} style={[styles.text, styles.regionText, !isChosen && styles.prompt]}>
      {text}
    </Text>
    <MaterialCommunityIcons name="chevron-right" size={20} color={TournamentColors.textSoft} />
  </Press>
);

/**
 * chosenSize and chosenText come after the base styles in their lists, so they override the frame
 * and text colour. The equal flex gives the four sizes the same width.
 */
const styles = StyleSheet.create({
  text: { color: Team.skin.text, fontSize: 15 },
  sizes: { flexDirection: 'row', gap: 8 },
  size: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  chosenSize: { borderColor: Team.skin.onSoft, backgroundColor: TournamentColors.accentWash },
  chosenText: { color: Team.skin.onSoft, fontWeight: '800' },
  region: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  regionText: { flex: 1 },
  prompt: { color: Team.skin.muted },
});
