import { createKit } from './skinned/create-kit';
import { DARK, HOME, LIGHT } from './skinned/skins';

export type { Kit } from './skinned/create-kit';

/** Tournaments, teams, registration, chats: most light pages. */
export const Light = createKit(LIGHT);

/** The home tab, the cafés and their owners, the messages tab and the gift sheet. */
export const Home = createKit(HOME);

/** Companions, their orders, and what lies behind 我的. */
export const Dark = createKit(DARK);
