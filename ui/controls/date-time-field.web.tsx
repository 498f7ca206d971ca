import { type CSSProperties, useState } from 'react';
import { View } from 'react-native';

import { TournamentColors } from '../tokens';
import { DATE_TIME_HINT, DateTimeFace, type DateTimeFieldProps } from './date-time-face';

/**
 * The browser's own field lies over the face, and shows while it has the focus, so that it can be typed in.
 * Its text is the time in UTC+8 as it stands: a `Date` would read it by the device's zone.
 */
export function DateTimeField({ disabled, onChange, ...face }: DateTimeFieldProps) {
  const [isFocused, setIsFocused] = useState(false);
  return (
    <View>
      <DateTimeFace {...face} />
      <input
        type="datetime-local"
        aria-label={face.label}
        title={DATE_TIME_HINT}
        max="9999-12-31T23:59"
        disabled={disabled}
        value={face.value.replace(' ', 'T')}
        style={{ ...input, opacity: isFocused && !disabled ? 1 : 0 }}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        onClick={({ currentTarget }) => currentTarget.showPicker?.()}
        onChange={({ target }) => onChange(target.value.replace('T', ' '))}
      />
    </View>
  );
}

const input: CSSProperties = {
  position: 'absolute',
  width: '100%',
  height: '100%',
  boxSizing: 'border-box',
  padding: '0 12px',
  border: `1px solid ${TournamentColors.accent}`,
  borderRadius: 12,
  outline: 'none',
  background: TournamentColors.surface,
  color: TournamentColors.text,
  font: '14px sans-serif',
};
