// A phone has the code of all screens.
export async function fetchScreen(_route: string): Promise<void> {}
export function useFetchedArea(): void {}
export const ScreenOnItsWay = () => null;
