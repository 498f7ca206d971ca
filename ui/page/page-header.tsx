import { type ReactNode } from 'react';
import { type ColorValue, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Text } from '../text';
import { AppBackButton } from './back-button';
import { PAGE_MAX_CONTENT_WIDTH } from './page-metrics';

export const APP_PAGE_HEADER_HEIGHT = 58;
export const APP_PAGE_HEADER_SIDE_WIDTH = 80;

type AppPageHeaderProps = {
  title?: string;
  /** Without it the router goes back. */
  onBackPress?: () => void;
  rightContent?: ReactNode;
  backButtonStyle?: StyleProp<ViewStyle>;
  backButtonIconSize?: number;
  /** Also behind the status bar. */
  backgroundColor?: ColorValue;
  /** Of the back glyph too. */
  titleColor?: string;
  titleStyle?: StyleProp<TextStyle>;
  contentMaxWidth?: number;
  showBackButton?: boolean;
  includeTopInset?: boolean;
};

export function AppPageHeader({
  title,
  onBackPress,
  rightContent,
  backButtonStyle,
  backButtonIconSize,
  backgroundColor = '#050A18',
  titleColor = '#F4F0FF',
  titleStyle,
  contentMaxWidth = PAGE_MAX_CONTENT_WIDTH,
  showBackButton = true,
  includeTopInset = true,
}: AppPageHeaderProps) {
  const insets = useSafeAreaInsets();
  return (
    <View style={{ backgroundColor, paddingTop: includeTopInset ? insets.top : 0 }}>
      <View style={[styles.bar, { maxWidth: contentMaxWidth }]}>
        <View style={styles.side}>
          {showBackButton && (
            <AppBackButton
              iconColor={titleColor}
              iconSize={backButtonIconSize}
              style={backButtonStyle}
              onPress={onBackPress}
            />
          )}
        </View>
        <Text accessibilityRole="header" numberOfLines={1} style={[styles.title, { color: titleColor }, titleStyle]}>
          {title}
        </Text>
        <View style={[styles.side, styles.right]}>{rightContent}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    height: APP_PAGE_HEADER_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    paddingHorizontal: 16,
  },
  side: {
    width: APP_PAGE_HEADER_SIDE_WIDTH,
    height: '100%',
    alignItems: 'flex-start',
    justifyContent: 'center',
  },
  right: { alignItems: 'flex-end' },
  title: { flex: 1, minWidth: 0, fontSize: 18, lineHeight: 24, fontWeight: '900', textAlign: 'center' },
});
