export const OWNER = '13800000003';

export const netbarOwner = [{ path: '/me/netbar', as: OWNER }, '/me/netbar'];
