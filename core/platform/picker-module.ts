/** The picker loads on its first use, not with the app. */
export const loadImagePickerModule = () => import('expo-image-picker');
