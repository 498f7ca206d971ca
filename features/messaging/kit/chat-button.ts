import { createPress } from '@/ui/controls/press';

/** Everything that can be pressed in a chat. */
export const ChatButton = createPress({ pressed: 0.82, disabled: 0.45 });
