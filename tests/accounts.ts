// The phone numbers of the local service's ready accounts.
export const PLAYER = '13800000001';
/** 云川 */
export const COMPANION = '13800000002';
/** Of the café A1007. */
export const OWNER = '13800000003';
export const TEENAGER = '13800000004';
