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

import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import { Picture } from '@/ui/media/picture';
import { APP_PAGE_HEADER_HEIGHT } from '@/ui/page/page-header';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { StatusBar } from '@/ui/page/status-bar';
import { Text } from '@/ui/text';

import { shared } from '../styles';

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
    <LinearGradient colors={['#050A18', '#101735']} style={shared.wide}>
      <StatusBar style="light" />
      <KeyboardAvoidingView
        behavior="padding"
        keyboardVerticalOffset={top + APP_PAGE_HEADER_HEIGHT}
        style={shared.wide}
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

export const RequiredMark = () => <Text style={styles.alert}> *</Text>;

/** Every section of the form is required. */
export const Section = ({ title, hint, children }: { title: string; hint?: string; children: ReactNode }) => (
  <View style={shared.card}>
    <View>
      <Text accessibilityRole="header" style={shared.strong}>
        {title}
        <RequiredMark />
      </Text>
      {!!hint && <Text style={shared.support}>{hint}</Text>}
    </View>
    {children}
  </View>
);

export const ErrorLine = ({ text }: { text: string }) =>
  !!text && (
    <Text accessibilityRole="alert" style={[shared.body, styles.alert]}>
      {text}
    </Text>
  );

export const GamePicture = ({ source, style }: { source: string; style: StyleProp<ViewStyle> }) => (
  <Picture
    source={source}
    contentFit="contain"
    standIn={<Ionicons name="game-controller-outline" size={30} color={COLORS.muted} />}
    style={style}
  />
);

const styles = StyleSheet.create({
  column: { width: '100%', alignSelf: 'center', gap: 12 },
  alert: { color: ALERT },
});
