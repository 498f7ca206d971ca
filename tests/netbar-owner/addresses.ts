import { OWNER } from '../accounts.ts';

export const netbarOwner = [{ path: '/me/netbar', as: OWNER }, '/me/netbar'];
