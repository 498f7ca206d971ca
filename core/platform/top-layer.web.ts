export function takeKeyboard(drawn: unknown): () => void {
  const layer = drawn as HTMLElement;
  const before = document.activeElement as HTMLElement | null;
  const beneath = [...layer.parentElement!.children].filter((one): one is HTMLElement => one !== layer);
  for (const one of beneath) one.inert = true;
  // The page must not scroll to it.
  layer.focus({ preventScroll: true });
  return () => {
    for (const one of beneath) one.inert = false;
    before?.focus({ preventScroll: true });
  };
}
