/** Tells a late result from a wanted one: what `mark` returns is true until the next `end`. */
export function createGeneration() {
  let current = 0;
  return {
    end: () => {
      current += 1;
    },
    mark: () => {
      const marked = current;
      return () => marked === current;
    },
  };
}
