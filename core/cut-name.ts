/** Counts whole characters: one beyond the basic plane must not be cut in half. */
export function cutName(name: string | undefined, most: number): string {
  const characters = [...(name ?? '')];
  return characters.length > most ? `${characters.slice(0, most).join('')}...` : characters.join('');
}
