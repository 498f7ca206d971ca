import { useRouter } from 'expo-router';
import type { ReactNode, Ref } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { goBack } from '@/shell/go-back';
import { Light } from '@/ui/kits';
import { LightPage } from '@/ui/page/light-page';
import { AppPageHeader } from '@/ui/page/page-header';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

const { skin } = Light;

type RegistrationPageProps = {
  title: string;
  /** At the right of the title. */
  headerButton?: ReactNode;
  maxWidth?: number;
  scrollRef?: Ref<ScrollViewInstance>;
  /** Stays at the lower edge. */
  bar?: ReactNode;
  /** For a page of text alone, which a keyboard scrolls. */
  tabIndex?: 0;
  children: ReactNode;
};

/** The frame of the signups, of the records and of the rules: a column of cards, and beneath it perhaps a bar. */
export function RegistrationPage({
  title,
  headerButton,
  maxWidth = 480,
  scrollRef,
  bar,
  tabIndex,
  children,
}: RegistrationPageProps) {
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  return (
    <LightPage>
      <AppPageHeader
        title={title}
        titleColor={skin.text}
        backgroundColor="transparent"
        backButtonStyle={styles.back}
        contentMaxWidth={maxWidth}
        rightContent={headerButton}
        includeTopInset={false}
        onBackPress={() => goBack(router, '/events')}
      />
      <ScrollView ref={scrollRef} tabIndex={tabIndex} showsVerticalScrollIndicator={false}>
        <View style={[styles.column, { maxWidth, paddingBottom: bar ? 16 : 24 + bottom }]}>{children}</View>
      </ScrollView>
      {bar && (
        <View style={[styles.edge, { paddingBottom: Math.max(bottom + 10, 12) }]}>
          <View style={styles.bar}>{bar}</View>
        </View>
      )}
    </LightPage>
  );
}

type InfoRowProps = {
  label: string;
  value: string;
  isAmount?: boolean;
  /** On one line that scrolls and can be copied, for an order number. */
  scrolls?: boolean;
  /** 0 for as many as it takes. */
  lines?: number;
};

export function InfoRow({ label, value, isAmount = false, scrolls = false, lines = 2 }: InfoRowProps) {
  return (
    <View accessible={!scrolls} accessibilityLabel={`${label}：${value}`} style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      {scrolls ? (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.line}>
          <Text selectable style={styles.number}>
            {value}
          </Text>
        </ScrollView>
      ) : (
        <Text numberOfLines={lines || undefined} style={[styles.value, isAmount && styles.amount]}>
          {value}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  back: { borderColor: skin.line, backgroundColor: skin.card },
  column: { width: '100%', alignSelf: 'center', gap: 12, paddingTop: 4, paddingHorizontal: 16 },
  edge: {
    alignItems: 'center',
    paddingTop: 10,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderTopColor: skin.line,
    backgroundColor: skin.card,
  },
  bar: { width: '100%', maxWidth: 448 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { ...TEXT.small, width: 84, color: skin.muted },
  value: { ...TEXT.body, flex: 1, color: skin.text, textAlign: 'right' },
  amount: { ...TEXT.heading, color: skin.danger, fontWeight: '700' },
  line: { flexGrow: 1, justifyContent: 'flex-end' },
  number: { color: skin.text, fontSize: 12, lineHeight: 20 },
});
