import { Platform } from 'react-native';

/** For every animation: a browser has no native driver, and warns when it is asked for one. */
export const useNativeDriver = Platform.OS !== 'web';
