const readRuntimeErrorMessage = (error: unknown) => (error instanceof Error && error.message) || '未知错误';

/** For failures that change nothing on screen: a line in the console, with the reason. */
export const warn = (what: string) => (error: unknown) => console.warn(what, readRuntimeErrorMessage(error));
