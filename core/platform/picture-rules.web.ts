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
