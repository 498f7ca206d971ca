import { Press, type PressProps } from '@/ui/skinned/press';

const STATES = { pressed: { opacity: 0.75 }, disabled: {} };

/** Around what is worth reading: where it leads nowhere it doesn't pale. */
export const ReadablePress = (props: PressProps) => <Press states={STATES} {...props} />;
