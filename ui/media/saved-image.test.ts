/*
 * Checks which file name an address yields, and which addresses count as saveable.
 */
import { createSavedImageFileName, isSaveableImageUri } from './saved-image';

// In the sixth case %2F, %5C and %00 decode to a slash, a backslash and a NUL. All three are
// dropped, which leaves '....etc.png'.
it.each([
  ['https://a.example/x/photo%20one.png?w=1#top', 'photo one.png'],
  ['/static/photo.png?w=/2', 'photo.png'],
  ['https://a.example/album/', 'album'],
  ['https://a.example', 'image.jpg'],
  ['https://a.example/50%off.png', '50%off.png'],
  ['https://a.example/..%2F..%5Cetc%00.png', '....etc.png'],
  ['https://a.example/x/%2E%2E%2F', 'image.jpg'],
  [undefined, 'image.jpg'],
])('names the file of %s %s', (uri, name) => expect(createSavedImageFileName(uri)).toBe(name));

it.each([
  [' HTTPS://a.example/1', true],
  ['file:///a', false],
  ['data:image/png;base64,AA', false],
  ['', false],
  [undefined, false],
])('can save %s: %s', (uri, saveable) => expect(isSaveableImageUri(uri)).toBe(saveable));
