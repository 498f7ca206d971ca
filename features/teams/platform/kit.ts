import { createButton } from '@/ui/skinned/button';
import { createKit } from '@/ui/skinned/create-kit';
import { LIGHT } from '@/ui/skinned/skins';
import { TournamentColors } from '@/ui/tokens';

/** The pages of the standing teams. */
export const Team = createKit({ ...LIGHT, onSoft: TournamentColors.accent });

/** For what can't be undone. */
export const DangerButton = createButton({ ...LIGHT, main: '#D6336C' });
