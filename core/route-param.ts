/** A parameter of the address: of a repeated one the first value counts, and an empty one is none. */
export function routeParam(value: string | string[] | undefined): string | undefined {
  return (Array.isArray(value) ? value[0] : value) || undefined;
}
