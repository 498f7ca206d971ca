export const COMPANION = '13800000002';

export const orders = [{ path: '/home/peipei-center', as: COMPANION }];
