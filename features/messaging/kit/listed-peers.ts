import { onAccountChange } from '@/core/account/account-change';

/** As the service's list named them: a chat that was opened there goes by it until the peer's own record comes. */
export const listedPeers = new Map<string, { name: string; avatar: string }>();

onAccountChange(() => listedPeers.clear());
