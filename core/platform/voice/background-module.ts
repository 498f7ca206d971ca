import { requireOptionalNativeModule } from 'expo';

import type { VoiceBackgroundModule } from './types';

/** Null in every build without the app's own module. */
export const VoiceRoomBackground = requireOptionalNativeModule<VoiceBackgroundModule>('VoiceRoomBackground');
