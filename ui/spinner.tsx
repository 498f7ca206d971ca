import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

/** Also told to those who don't see it turn. */
export const Spinner = (props: ActivityIndicatorProps) => <ActivityIndicator accessibilityLabel="加载中" {...props} />;
