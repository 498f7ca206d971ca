/** For failures that change nothing on screen: a line in the console, with the reason. */
export const warn = (what: string) => (error: unknown) => {
  const reason = error instanceof Error && error.message ? error.message : '未知错误';
  console.warn(what, reason);
};
