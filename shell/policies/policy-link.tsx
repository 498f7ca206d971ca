import { useRouter } from 'expo-router';
import type { StyleProp, TextStyle } from 'react-native';

import { Text } from '@/ui/text';

import { type PolicyPageParams, policyHref } from './policies';

type PolicyLinkProps = { page: PolicyPageParams; disabled?: boolean; style?: StyleProp<TextStyle> };

/** Stands within a line of text. */
export function PolicyLink({ page, disabled, style }: PolicyLinkProps) {
  const router = useRouter();
  // Not pushed: a double tap would open the page twice.
  const open = () => router.navigate(policyHref(page));
  return (
    <Text accessibilityRole="link" style={style} onPress={disabled ? undefined : open}>
      《{page.title}》
    </Text>
  );
}
