/** A phone has the code of all screens. */
export function useFetchedArea(): void {}
