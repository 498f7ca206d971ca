import { createPress } from '@/ui/controls/press';

export const Press = createPress({ pressed: 0.55, disabled: 0.55 });
