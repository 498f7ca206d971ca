import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { APP_BACK_BUTTON_SIZE, AppBackButton } from '@/ui/page/back-button';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { ChatLightTheme } from './light-theme';

type ChatPageProps = {
  title: string;
  /** Under the title. */
  subtitle?: string;
  /** After the title. */
  status?: ReactNode;
  /** In the square at the right of the header. */
  action?: ReactNode;
  error?: string;
  onBack: () => void;
  /** Notices, the timeline, the composer. */
  children: ReactNode;
};

/** The frame of chats and group pages: light, one centred column, and no taller than the keyboard leaves room for. */
export function ChatPage({ title, subtitle, status, action, error, onBack, children }: ChatPageProps) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <ChatLightTheme value>
      <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={-bottom} style={styles.page}>
        <View style={[styles.column, { paddingTop: top, paddingBottom: bottom }]}>
          <View style={styles.header}>
            <AppBackButton iconColor="#292A43" style={styles.back} onPress={onBack} />
            <View style={styles.middle}>
              <View style={styles.heading}>
                <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
                  {title}
                </Text>
                {status}
              </View>
              {!!subtitle && (
                <Text numberOfLines={1} style={styles.subtitle}>
                  {subtitle}
                </Text>
              )}
            </View>
            <View style={styles.action}>{action}</View>
          </View>
          {!!error && <ChatStrip tone="error" text={error} />}
          {children}
        </View>
      </KeyboardAvoidingView>
    </ChatLightTheme>
  );
}

/** A line under the header. */
export function ChatStrip({ tone, text }: { tone: 'error' | 'notice' | 'limit'; text: string }) {
  return (
    <Text accessibilityRole={tone === 'error' ? 'alert' : undefined} style={[styles.strip, styles[tone]]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F5F6FB' },
  column: { flex: 1, width: '100%', maxWidth: 720, alignSelf: 'center' },
  header: { height: 58, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12 },
  back: { borderColor: '#E4E7F1', backgroundColor: '#FFFFFF' },
  middle: { flex: 1 },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  title: { ...TEXT.heading, flexShrink: 1, color: '#292A43', fontWeight: '800' },
  subtitle: { ...TEXT.note, color: '#63667F', textAlign: 'center' },
  action: { width: APP_BACK_BUTTON_SIZE, alignItems: 'center' },
  strip: {
    ...TEXT.note,
    marginHorizontal: 12,
    marginBottom: 6,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 12,
  },
  error: { color: '#B42335', backgroundColor: '#FFECEC' },
  notice: { color: '#5F4B9B', backgroundColor: '#EFEAFD' },
  limit: { color: '#8A5A12', backgroundColor: '#FFF4DE' },
});
