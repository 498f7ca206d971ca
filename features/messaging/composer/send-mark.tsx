import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { ActivityIndicator } from 'react-native';

/** On a purple button. */
export const SendMark = ({ isSending, size }: { isSending?: boolean; size: number }) =>
  isSending ? (
    <ActivityIndicator color="#FFFFFF" />
  ) : (
    <MaterialCommunityIcons name="send" size={size} color="#FFFFFF" />
  );
