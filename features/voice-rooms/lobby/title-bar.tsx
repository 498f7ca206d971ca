import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { goBack } from '@/shell/go-back';
import { APP_BACK_BUTTON_SIZE, AppBackButton } from '@/ui/page/back-button';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

/** The head of the dark pages around the rooms. */
export function TitleBar({ title, subtitle }: { title: string; subtitle?: string }) {
  const router = useRouter();
  return (
    <View style={styles.bar}>
      <AppBackButton onPress={() => goBack(router, '/voice')} />
      <View style={styles.titles}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: 68, flexDirection: 'row', alignItems: 'center', paddingRight: APP_BACK_BUTTON_SIZE },
  titles: { flex: 1, alignItems: 'center', gap: 2 },
  title: { ...TEXT.heading, color: '#F4F0FF', fontWeight: '900' },
  subtitle: { ...TEXT.note, color: '#A9A4CC', textAlign: 'center' },
});
