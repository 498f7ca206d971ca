import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { Pressable } from 'react-native';

import { beijingMinuteText, readBeijingMinute } from '@/core/time';

import { DATE_TIME_HINT, DateTimeFace, type DateTimeFieldProps } from './date-time-face';

const ask = (mode: 'date' | 'time', value: Date, take: (chosen: Date) => void) =>
  DateTimePickerAndroid.open({
    mode,
    value,
    is24Hour: true,
    timeZoneName: 'Asia/Shanghai',
    onValueChange: (_, chosen) => take(chosen),
  });

/** Android has a dialog for the day and another for the time; leaving either changes nothing. */
export function DateTimeField({ disabled, onChange, ...face }: DateTimeFieldProps) {
  const open = () =>
    ask('date', readBeijingMinute(face.value) ?? new Date(), (day) =>
      ask('time', day, (moment) => onChange(beijingMinuteText(moment))),
    );

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={face.label}
      accessibilityHint={DATE_TIME_HINT}
      aria-valuetext={face.value}
      disabled={disabled}
      onPress={open}
    >
      <DateTimeFace {...face} />
    </Pressable>
  );
}
