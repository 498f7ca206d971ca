/**
 * In a browser a word grows out of its pinyin in the field itself, and falls to pieces if the field is changed meanwhile.
 * Returns what ends this watch, and resolves once no word is on its way.
 */
export function watchComposition(): () => Promise<void> {
  let isWhole = Promise.resolve();
  function wait() {
    isWhole = new Promise((resolve) => {
      // Some browsers hand over the word only after this event.
      document.addEventListener('compositionend', () => setTimeout(resolve), { once: true });
    });
  }
  document.addEventListener('compositionstart', wait);
  return () => {
    document.removeEventListener('compositionstart', wait);
    return isWhole;
  };
}
