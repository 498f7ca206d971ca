/** The browser's own bars stay as they are. */
export const StatusBar = (_: { style: 'light' | 'dark' }) => null;
