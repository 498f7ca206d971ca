import { Switch, type SwitchProps } from 'react-native';

/** A browser has a colour of its own for the thumb that is on. */
const WHITE_THUMB = { thumbColor: '#FFFFFF', activeThumbColor: '#FFFFFF' };

export const AppSwitch = (props: SwitchProps) => <Switch {...WHITE_THUMB} {...props} />;
