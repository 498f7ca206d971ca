import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';

import { Spinner } from '@/ui/spinner';

/** On a purple button. */
export const SendMark = ({ isSending, size }: { isSending?: boolean; size: number }) =>
  isSending ? <Spinner color="#FFFFFF" /> : <MaterialCommunityIcons name="send" size={size} color="#FFFFFF" />;
