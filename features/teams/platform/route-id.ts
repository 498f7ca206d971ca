import { getParamText } from '@/core/route-param';

/** The team that an address names: a whole number above 0, else none. */
export function readRouteId(param: string | string[] | undefined): number | null {
  const id = Number(getParamText(param));
  return Number.isSafeInteger(id) && id > 0 ? id : null;
}
