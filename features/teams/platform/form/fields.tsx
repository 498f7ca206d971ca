import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppTextInput } from '@/ui/controls/text-input';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { countCodePoints } from './form';
import { TeamFormSection } from './section';

const TEAM_SIZES = [50, 100, 150, 200];

type TextSectionProps = {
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

export function TextSection({ title, footnote, ...input }: TextSectionProps) {
  return (
    <TeamFormSection title={title} footnote={footnote}>
      <View>
        <AppTextInput
          {...input}
          accessibilityLabel={title}
          placeholderTextColor={TournamentColors.textSoft}
          style={[styles.box, styles.text, input.multiline && styles.area]}
        />
        {input.multiline && <Text style={styles.counter}>{`${countCodePoints(input.value)}/${input.maxLength}`}</Text>}
      </View>
    </TeamFormSection>
  );
}

export function SizeOptions({ value, onChange }: { value: number; onChange: (size: number) => void }) {
  return (
    <View accessibilityRole="radiogroup" style={styles.sizes}>
      {TEAM_SIZES.map((size) => (
        <Pressable
          key={size}
          accessibilityRole="radio"
          accessibilityLabel={`${size}人`}
          aria-checked={size === value}
          style={[styles.box, styles.size, size === value && styles.chosenSize]}
          onPress={() => onChange(size)}
        >
          <Text style={[styles.text, size === value && styles.chosenText]}>{size}</Text>
        </Pressable>
      ))}
    </View>
  );
}

type RegionRowProps = { text: string; isChosen: boolean; disabled: boolean; onPress: () => void };

export function RegionRow({ text, isChosen, disabled, onPress }: RegionRowProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text}
      disabled={disabled}
      style={[styles.box, styles.region]}
      onPress={onPress}
    >
      <MaterialCommunityIcons name="map-marker-outline" size={18} color={TournamentColors.accent} />
      <Text numberOfLines={1} style={[styles.text, styles.regionText, !isChosen && styles.prompt]}>
        {text}
      </Text>
      <MaterialCommunityIcons name="chevron-right" size={20} color={TournamentColors.textSoft} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: {
    minHeight: 50,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: TournamentColors.line,
    borderRadius: 12,
    backgroundColor: TournamentColors.surfaceMuted,
  },
  text: { color: TournamentColors.text, fontSize: 15 },
  area: { minHeight: 120, paddingTop: 12, paddingBottom: 28, textAlignVertical: 'top' },
  counter: { position: 'absolute', right: 12, bottom: 8, color: TournamentColors.textSoft, fontSize: 12 },
  sizes: { flexDirection: 'row', gap: 8 },
  size: { flex: 1, minHeight: 52, alignItems: 'center', justifyContent: 'center' },
  chosenSize: { borderColor: TournamentColors.accent, backgroundColor: TournamentColors.accentWash },
  chosenText: { color: TournamentColors.accent, fontWeight: '800' },
  region: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  regionText: { flex: 1 },
  prompt: { color: TournamentColors.textSoft },
});
