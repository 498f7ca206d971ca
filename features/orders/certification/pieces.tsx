import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
  useWindowDimensions,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { APP_PAGE_HEADER_HEIGHT } from '@/ui/page/page-header';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { StatusBar } from '@/ui/page/status-bar';
import { Text } from '@/ui/text';

import { texts } from '../texts';

/** Of a refusal, and of a running recording. */
export const ALERT = '#FF6F91';

const WIDE_FROM = 760;
const MAX_WIDTH = 980;

export function usePageRoom() {
  const { width } = useWindowDimensions();
  const isWide = width >= WIDE_FROM;
  const inset = isWide ? 24 : 16;
  return { isWide, inset, contentWidth: Math.min(width, MAX_WIDTH) - 2 * inset };
}

export function CertificationPage({ children }: { children: ReactNode }) {
  const { top, bottom } = useSafeAreaInsets();
  const { inset, contentWidth } = usePageRoom();
  return (
    <LinearGradient colors={['#050A18', '#101735']} style={styles.page}>
      <StatusBar style="light" />
      <KeyboardAvoidingView
        behavior="padding"
        keyboardVerticalOffset={top + APP_PAGE_HEADER_HEIGHT}
        style={styles.page}
      >
        <ResponsiveScreen
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          contentStyle={{ paddingHorizontal: inset }}
        >
          <View style={[styles.column, { maxWidth: contentWidth, paddingBottom: bottom }]}>{children}</View>
        </ResponsiveScreen>
      </KeyboardAvoidingView>
    </LinearGradient>
  );
}

export const RequiredMark = () => <Text style={styles.mark}> *</Text>;

/** Every section of the form is required. */
export const Section = ({ title, hint, children }: { title: string; hint?: string; children: ReactNode }) => (
  <Dark.Card>
    <View>
      <Text accessibilityRole="header" style={texts.name}>
        {title}
        <RequiredMark />
      </Text>
      {!!hint && <Text style={texts.support}>{hint}</Text>}
    </View>
    {children}
  </Dark.Card>
);

export const GamePicture = ({ source, style }: { source: string; style: StyleProp<ViewStyle> }) => (
  <Picture
    source={source}
    contentFit="contain"
    standIn={<Ionicons name="game-controller-outline" size={30} color={Dark.skin.muted} />}
    style={style}
  />
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { width: '100%', alignSelf: 'center', gap: 12 },
  mark: { color: Dark.skin.danger },
});
