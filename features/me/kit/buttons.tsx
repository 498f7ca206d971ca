import { createPress } from '@/ui/controls/press';

export const Press = createPress({ pressed: 0.75, disabled: 0.4 });
