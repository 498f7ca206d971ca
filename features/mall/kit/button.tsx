import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { MALL_COLORS, Mall } from './tokens';

type MallButtonProps = Omit<ComponentProps<typeof Mall.Button>, 'label' | 'look'> & {
  title: string;
  variant?: 'primary' | 'secondary' | 'danger';
};

export const MallButton = ({ title, variant = 'primary', style, ...button }: MallButtonProps) => (
  <Mall.Button
    {...button}
    label={title}
    look={variant === 'secondary' ? 'soft' : 'main'}
    style={[styles[variant], style]}
  />
);

const styles = StyleSheet.create({
  primary: {},
  secondary: { borderWidth: 1, borderColor: MALL_COLORS.line, backgroundColor: MALL_COLORS.surface },
  danger: { backgroundColor: MALL_COLORS.warning },
});
