import type { StyleProp, TextStyle } from 'react-native';

import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';

import { type PolicyPageParams, policyHref } from './policies';

type PolicyLinkProps = { page: PolicyPageParams; disabled?: boolean; style?: StyleProp<TextStyle> };

/** Stands within a line of text. */
export function PolicyLink({ page, disabled, style }: PolicyLinkProps) {
  const open = () => openRoute(policyHref(page));
  return (
    <Text accessibilityRole="link" style={style} onPress={disabled ? undefined : open}>
      《{page.title}》
    </Text>
  );
}
