import { type NativeStackHeaderProps, type NativeStackNavigationOptions } from 'expo-router';
import { type ColorValue, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { AppPageHeader } from './page-header';

type AppStackHeaderProps = {
  title?: string;
  canGoBack?: boolean;
  onBackPress?: () => void;
  backgroundColor?: ColorValue;
  titleColor?: string;
  titleStyle?: StyleProp<TextStyle>;
  backButtonStyle?: StyleProp<ViewStyle>;
};

export function AppStackHeader({ canGoBack, ...header }: AppStackHeaderProps) {
  return <AppPageHeader {...header} showBackButton={canGoBack} />;
}

/** The options of a stack whose `header` is `renderAppStackHeader`. */
export type AppStackOptions = NativeStackNavigationOptions & { headerBackButtonStyle?: StyleProp<ViewStyle> };

type StackHeaderProps = Pick<NativeStackHeaderProps, 'back' | 'route'> & {
  navigation: Pick<NativeStackHeaderProps['navigation'], 'goBack'>;
  options: AppStackOptions;
};

export function renderAppStackHeader({ navigation, options, back, route }: StackHeaderProps) {
  return (
    <AppStackHeader
      title={options.title ?? route.name}
      canGoBack={back !== undefined}
      backgroundColor={StyleSheet.flatten(options.headerStyle)?.backgroundColor}
      titleColor={options.headerTintColor as string | undefined}
      titleStyle={options.headerTitleStyle}
      backButtonStyle={options.headerBackButtonStyle}
      onBackPress={navigation.goBack}
    />
  );
}
