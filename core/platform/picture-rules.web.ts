/**
 * A view that hears of a picture's failure gives it up for good. So nobody hears of it while there is no line, nor
 * before the picture has been asked for again: the line may have come back, or changed, in between.
 */
export function askAgainForPictures(): void {
  const missing = new Set<HTMLImageElement>();
  const askedAgain = new WeakSet<HTMLImageElement>();

  function hold(failure: Event) {
    const picture = failure.target;
    if (!(picture instanceof HTMLImageElement) || (navigator.onLine && askedAgain.has(picture))) return;
    failure.stopPropagation();
    if (navigator.onLine) {
      askedAgain.add(picture);
      ask(picture);
    } else {
      missing.add(picture);
      // The browser would draw its own sign of a broken picture.
      picture.style.visibility = 'hidden';
    }
  }
  function ask(picture: HTMLImageElement) {
    picture.style.visibility = '';
    picture.setAttribute('src', picture.src);
  }
  window.addEventListener('error', hold, true);
  window.addEventListener('online', () => {
    missing.forEach(ask);
    missing.clear();
  });
}

/** Else nothing is drawn until each picture is ready to be, and one that a stranger has prepared takes minutes. */
export function drawBeforePictures(): void {
  const create = document.createElement.bind(document);
  document.createElement = ((name: string, options?: ElementCreationOptions) => {
    const element = create(name, options);
    if (element instanceof HTMLImageElement) element.decoding = 'async';
    return element;
  }) as typeof create;
}
