/** A parameter of the address: of a repeated one the first value counts, a missing one is "". */
export const getParamText = (value: string | string[] | undefined): string => [value].flat()[0] ?? '';
