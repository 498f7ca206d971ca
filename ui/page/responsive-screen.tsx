import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import {
  type ScrollViewInstance,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
  useWindowDimensions,
} from 'react-native';

import {
  AppRefreshIndicator,
  REFRESH_BACKGROUND_COLOR,
  REFRESH_COLOR,
  createAppRefreshControl,
  useAppRefreshIndicator,
} from '../list/refresh';
import { useFieldInSight } from './field-in-sight';
import {
  PAGE_MAX_CONTENT_WIDTH,
  PAGE_NARROW_HORIZONTAL_INSET,
  PAGE_WIDE_BREAKPOINT,
  PAGE_WIDE_HORIZONTAL_INSET,
} from './page-metrics';
import { ScrollView } from './scroll-view';

type ResponsiveScreenProps = Pick<ScrollViewProps, 'onScroll' | 'keyboardShouldPersistTaps' | 'keyboardDismissMode'> & {
  children?: ReactNode;
  /** For a page of text alone: where nothing else takes the focus, it is the page that a keyboard scrolls. */
  tabIndex?: 0;
  /** Of the frame that fills the parent. */
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  refreshing?: boolean;
  /** Its presence makes the page one that can be pulled. */
  onRefresh?: () => void;
  scrollRef?: Ref<ScrollViewInstance>;
  refreshTintColor?: string;
  refreshColors?: string[];
  refreshProgressBackgroundColor?: string;
};

/**
 * The scrolling body of a simple page: insets, centred content, pull to refresh, the field in use above the keyboard.
 * A form stands in a `KeyboardAvoidingView`, or its last fields have no room to rise.
 */
export function ResponsiveScreen({
  children,
  style,
  contentStyle,
  refreshing = false,
  onRefresh,
  onScroll,
  scrollRef,
  refreshTintColor = REFRESH_COLOR,
  refreshColors = [REFRESH_COLOR],
  refreshProgressBackgroundColor = REFRESH_BACKGROUND_COLOR,
  ...keyboard
}: ResponsiveScreenProps) {
  const isWide = useWindowDimensions().width >= PAGE_WIDE_BREAKPOINT;
  const page = useRef<ScrollViewInstance>(null);
  useImperativeHandle(scrollRef, () => page.current!, []);
  const fieldInSight = useFieldInSight(page);
  const refresh = useAppRefreshIndicator({ onRefresh, onScroll, refreshing });
  const refreshControl =
    onRefresh &&
    createAppRefreshControl({
      refreshing,
      onRefresh,
      tintColor: refreshTintColor,
      colors: refreshColors,
      progressBackgroundColor: refreshProgressBackgroundColor,
    });

  return (
    <View style={[styles.frame, style]}>
      <ScrollView
        {...keyboard}
        {...refresh.webRefreshGestureHandlers}
        ref={page}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        alwaysBounceVertical={onRefresh && true}
        refreshControl={refreshControl}
        contentContainerStyle={[isWide ? styles.wide : styles.narrow, contentStyle]}
        onScroll={refresh.handleRefreshScroll}
      >
        <AppRefreshIndicator visible={refresh.showRefreshIndicator} />
        <View {...fieldInSight} style={styles.inner}>
          {children}
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  narrow: {
    flexGrow: 1,
    paddingTop: 12,
    paddingHorizontal: PAGE_NARROW_HORIZONTAL_INSET,
    paddingBottom: 24,
  },
  wide: {
    flexGrow: 1,
    alignItems: 'center',
    paddingTop: 20,
    paddingHorizontal: PAGE_WIDE_HORIZONTAL_INSET,
    paddingBottom: 32,
  },
  inner: { width: '100%', maxWidth: PAGE_MAX_CONTENT_WIDTH, alignSelf: 'center' },
});
