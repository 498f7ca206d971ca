import { requestNetbar } from '../request';
import type { ListedStatus } from './rules';

// The replies are still to be checked: `readNetbarPlayers` and `readNetbarPlayerStatus` do.

export const getNetbarPlayers = (venue_id: number, page = 1) => requestNetbar('players', 'GET', { venue_id, page });

export const getNetbarPlayerStatus = () => requestNetbar('player/status', 'GET');

export const applyNetbarPlayer = (venue_id: number) => requestNetbar('player/apply', 'POST', { venue_id });

export const cancelNetbarPlayer = () => requestNetbar('player/cancel', 'POST', {});

export const leaveNetbarPlayer = () => requestNetbar('player/leave', 'POST', {});

export const getNetbarOwnerPlayers = (status: ListedStatus = 'pending', page = 1) =>
  requestNetbar('owner/players', 'GET', { status, page });

export const reviewNetbarPlayer = (player_user_id: number, decision: 'approve' | 'reject') =>
  requestNetbar('owner/player-review', 'POST', { player_user_id, decision });

export const unbindNetbarPlayer = (player_user_id: number) =>
  requestNetbar('owner/player-unbind', 'POST', { player_user_id });
