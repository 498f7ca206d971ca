import { StyleSheet } from 'react-native';

import { createKit } from '@/ui/skinned/create-kit';
import { HOME } from '@/ui/skinned/skins';

/** What a venue's owner fills in: an application, the public profile. */
export const Form = createKit({ ...HOME, danger: '#B62A46' });

export const formStyles = StyleSheet.create({
  field: { gap: 8 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  /** Of a place that waits for a picture. */
  blank: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: '#CDBDF2',
    backgroundColor: '#F8F5FF',
  },
});
