/** The framework gives a browser no description, so it is written to the element that was drawn. */
export const described = (text: string) => ({
  ref: (element: unknown) => (element as Element | null)?.setAttribute('aria-description', text),
});
