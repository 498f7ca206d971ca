/** In a browser the player fetches the file itself. */
export const readableAnimationAddress = async (address: string, _signal: AbortSignal): Promise<string> => address;
