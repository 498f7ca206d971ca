import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { CHOSEN, darkStyles } from '../kit/dark-look';
import {
  getCalendarMonth,
  getMonthRange,
  getYearRange,
  isDateRangeSelectable,
  isSameDate,
  isSelectableDate,
  shiftCalendarMonth,
} from './calendar';

const WEEKDAYS = ['一', '二', '三', '四', '五', '六', '日'];

/** How far the arrows move in each view, and what they are called there. */
const STEPS = {
  day: { months: 1, previous: '上一月', next: '下一月' },
  month: { months: 12, previous: '上一年', next: '下一年' },
  year: { months: 120, previous: '上一个十年', next: '下一个十年' },
};
type CalendarView = keyof typeof STEPS;

const numbersFrom = (first: number, length: number) => Array.from({ length }, (_, index) => first + index);

type InlineDatePickerProps = { value: Date; onChange: (day: Date) => void; minimumDate?: Date; maximumDate?: Date };

/** Only reports the chosen day: opening and closing it is the caller's business. */
export function InlineDatePicker({ value, onChange, minimumDate, maximumDate }: InlineDatePickerProps) {
  const [view, setView] = useState<CalendarView>('day');
  const [visible, setVisible] = useState(value);
  const [valueTime, setValueTime] = useState(value.getTime());
  if (!Object.is(valueTime, value.getTime())) {
    setValueTime(value.getTime());
    setVisible(value);
  }

  const { year, month, daysInMonth, leadingBlankCount } = getCalendarMonth(visible);
  const decade = Math.floor(year / 10) * 10;
  const step = STEPS[view];
  const labels = { day: `${year} 年 ${month + 1} 月`, month: `${year} 年`, year: `${decade} - ${decade + 9}` };

  const isOutside = ({ start, end }: { start: Date; end: Date }) =>
    !isDateRangeSelectable(start, end, minimumDate, maximumDate);

  function show(shown: { year: number; month: number }, next = view) {
    setVisible(new Date(shown.year, shown.month, 1));
    setView(next);
  }
  const move = (direction: 1 | -1) => show(shiftCalendarMonth(visible, direction * step.months));

  return (
    <View style={[Dark.fieldFrame, styles.panel]}>
      <View style={styles.header}>
        <Arrow icon="chevron-left" label={step.previous} onPress={() => move(-1)} />
        <Press
          accessibilityLabel="切换年份选择"
          style={styles.switch}
          onPress={() => setView(view === 'year' ? 'day' : 'year')}
        >
          <Text style={[darkStyles.title, styles.label]}>{labels[view]}</Text>
        </Press>
        <Arrow icon="chevron-right" label={step.next} onPress={() => move(1)} />
      </View>
      <View style={styles.grid}>
        {view === 'year' &&
          numbersFrom(decade, 10).map((each) => (
            <Cell
              key={each}
              text={String(each)}
              label={`${each} 年`}
              disabled={isOutside(getYearRange(each))}
              onPress={() => show({ year: each, month }, 'month')}
            />
          ))}
        {view === 'month' &&
          numbersFrom(0, 12).map((each) => (
            <Cell
              key={each}
              text={`${each + 1} 月`}
              label={`${year} 年 ${each + 1} 月`}
              isSelected={each === month}
              disabled={isOutside(getMonthRange(year, each))}
              onPress={() => show({ year, month: each }, 'day')}
            />
          ))}
        {view === 'day' && (
          <>
            {WEEKDAYS.map((name) => (
              <Text key={name} style={[darkStyles.note, styles.weekday]}>
                {name}
              </Text>
            ))}
            <View style={{ width: `${leadingBlankCount * SEVENTH}%` }} />
            {numbersFrom(1, daysInMonth).map((each) => {
              const day = new Date(year, month, each);
              return (
                <Cell
                  key={each}
                  isDay
                  text={String(each)}
                  label={`${labels.day} ${each} 日`}
                  isSelected={isSameDate(day, value)}
                  disabled={!isSelectableDate(day, minimumDate, maximumDate)}
                  onPress={() => onChange(day)}
                />
              );
            })}
          </>
        )}
      </View>
    </View>
  );
}

const Arrow = ({ icon, label, onPress }: { icon: MaterialIconName; label: string; onPress: () => void }) => (
  <Press accessibilityLabel={label} style={[darkStyles.centred, styles.arrow]} onPress={onPress}>
    <MaterialCommunityIcons name={icon} size={24} color={Dark.skin.onSoft} />
  </Press>
);

type CellProps = {
  text: string;
  label: string;
  isDay?: boolean;
  isSelected?: boolean;
  disabled: boolean;
  onPress: () => void;
};

const Cell = ({ text, label, isDay, isSelected = false, ...button }: CellProps) => (
  <Press
    {...button}
    accessibilityLabel={label}
    aria-selected={isSelected}
    style={[darkStyles.centred, isDay ? styles.day : styles.quarter]}
  >
    <View style={[darkStyles.centred, styles.mark, !isDay && styles.wideMark, isSelected && styles.selected]}>
      <Text style={darkStyles.body}>{text}</Text>
    </View>
  </Press>
);

/** In per cent, rounded down: seven exact ones may add up to more than a row. */
const SEVENTH = 14.28;

const styles = StyleSheet.create({
  panel: { paddingHorizontal: 6, paddingBottom: 8 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  arrow: { width: 48, height: 48 },
  switch: { padding: 12 },
  label: { color: Dark.skin.onSoft },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  weekday: { width: `${SEVENTH}%`, paddingBottom: 4, textAlign: 'center' },
  day: { width: `${SEVENTH}%`, height: 40 },
  quarter: { width: '25%', height: 52 },
  mark: { width: 34, height: 34, borderRadius: 17 },
  wideMark: { width: 62 },
  selected: { backgroundColor: CHOSEN },
});
