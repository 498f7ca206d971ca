import { Press, type PressProps } from '@/ui/skinned/press';

const STATES = { pressed: { opacity: 0.82 }, disabled: { opacity: 0.45 } };

/** What can be pressed in a timeline and its composer, in many shapes. */
export const ChatButton = (props: PressProps) => <Press {...props} states={STATES} />;
