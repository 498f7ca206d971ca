import { firstText } from '@/core/api/readers';

/** Of a field that holds one picture or a list of them. */
export const firstPicture = (value: unknown): string => firstText([value].flat()[0]);
