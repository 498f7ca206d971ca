import { Pressable, ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import {
  type AdministrativeDistrict,
  type AdministrativeProvince,
  type AdministrativeRegion,
  EMPTY_ADMINISTRATIVE_REGION,
  isAdministrativeLeafCity,
} from '@/core/api/regions';

import { Text } from '../text';
import { TEXT } from '../text-sizes';
import { TournamentColors } from '../tokens';

type RegionColumnsProps = {
  regions: readonly AdministrativeProvince[];
  value: AdministrativeRegion;
  /** A province comes as the six fields alone; a city or a district keeps whatever else `value` holds. */
  onChange: (selection: AdministrativeRegion) => void;
  /** What an empty column says: that there are no provinces, or which choice has to come first. */
  hints: { noProvinces?: string; chooseProvince: string; chooseCity: string };
  /** Entries that leave a level open: `everywhere` above the provinces, `whole` above cities and districts. */
  catchAll?: { everywhere: string; whole: string };
  /** Of the chosen entries. */
  color?: string;
  /** The columns scroll within it: it gives them their height. */
  style?: StyleProp<ViewStyle>;
};

const ANY = { code: '', name: '' };
const NO_DISTRICT = { district_code: '', district_name: '' };

/** Province, city and district side by side. The choice is the caller's to keep. */
export function RegionColumns(props: RegionColumnsProps) {
  const { regions, value, onChange, hints, catchAll, color = TournamentColors.accent, style } = props;
  const province = regions.find(({ code }) => code === value.province_code);
  const city = province?.cities.find(({ code }) => code === value.city_code);
  const cities = province?.cities ?? [];
  const districts = city?.districts ?? [];
  const noDistricts = isAdministrativeLeafCity(city) ? '该城市未设区县，已完成地区选择' : '该官方目录暂无区县数据';

  return (
    <View style={[styles.columns, style]}>
      <Column
        entries={regions}
        chosen={value.province_code}
        catchAll={catchAll?.everywhere}
        hint={hints.noProvinces}
        color={color}
        onPick={({ code, name }) =>
          onChange({ ...EMPTY_ADMINISTRATIVE_REGION, province_code: code, province_name: name })
        }
      />
      {/* The keys put the entries of another province or city at their top. */}
      <Column
        key={`cities of ${value.province_code}`}
        entries={cities}
        chosen={value.city_code}
        catchAll={cities.length > 0 ? catchAll?.whole : undefined}
        hint={province ? '该官方发布未覆盖下级行政区' : hints.chooseProvince}
        color={color}
        onPick={({ code, name }) => onChange({ ...value, city_code: code, city_name: name, ...NO_DISTRICT })}
      />
      <Column
        key={`districts of ${value.city_code}`}
        entries={districts}
        chosen={value.district_code}
        catchAll={districts.length > 0 ? catchAll?.whole : undefined}
        hint={city ? noDistricts : hints.chooseCity}
        color={color}
        onPick={({ code, name }) => onChange({ ...value, district_code: code, district_name: name })}
      />
    </View>
  );
}

type ColumnProps = {
  entries: readonly AdministrativeDistrict[];
  chosen: string;
  catchAll?: string;
  hint?: string;
  color: string;
  onPick: (entry: AdministrativeDistrict) => void;
};

function Column({ entries, chosen, catchAll, hint, color, onPick }: ColumnProps) {
  const drawEntry = (entry: AdministrativeDistrict, label = entry.name) => {
    const isChosen = entry.code === chosen;
    return (
      <Pressable
        key={entry.code}
        accessibilityRole="button"
        accessibilityState={{ selected: isChosen }}
        // A browser's word for it, which a phone doesn't know.
        {...{ 'aria-pressed': isChosen }}
        style={({ pressed }) => [styles.entry, isChosen && styles.chosenEntry, pressed && styles.pressed]}
        onPress={() => onPick(entry)}
      >
        <Text style={[styles.name, isChosen && [styles.chosenName, { color }]]}>{label}</Text>
      </Pressable>
    );
  };

  return (
    <ScrollView
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      style={styles.column}
      contentContainerStyle={styles.entries}
    >
      {!!catchAll && drawEntry(ANY, catchAll)}
      {entries.map((entry) => drawEntry(entry))}
      {entries.length === 0 && !!hint && <Text style={styles.hint}>{hint}</Text>}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: 6 },
  column: { flex: 1, flexBasis: 0, borderRadius: 14, backgroundColor: '#F6F6FC' },
  entries: { padding: 4 },
  entry: { minHeight: 44, justifyContent: 'center', paddingVertical: 4, paddingHorizontal: 6, borderRadius: 10 },
  chosenEntry: { backgroundColor: TournamentColors.accentSoft },
  pressed: { opacity: 0.7 },
  name: { ...TEXT.body, color: TournamentColors.text, textAlign: 'center' },
  chosenName: { fontWeight: '700' },
  hint: {
    ...TEXT.note,
    paddingVertical: 13,
    paddingHorizontal: 6,
    color: TournamentColors.textMuted,
    textAlign: 'center',
  },
});
