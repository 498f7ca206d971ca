/*
 * Runs downloadWebImage against a faked page, whose one link object shows what the browser would
 * have been given.
 */
import { downloadWebImage } from './save-image.web';

const link = { click: jest.fn(), remove: jest.fn() } as unknown as HTMLAnchorElement;
const page = {
  document: { createElement: () => link, body: { append: jest.fn() } },
  location: { origin: 'https://app.example' },
} as unknown as typeof globalThis;

// The link is shared and its target is never reset, so the case of the app's own origin has to
// come first.
it.each([
  ['https://app.example/a/me.png?x=1', undefined],
  ['https://files.example/a/me.png', '_blank'],
])('hands %s to the browser without leaving the app', (uri, target) => {
  expect(downloadWebImage(uri, page)).toBe('downloaded');
  expect(link).toMatchObject({ href: uri, download: 'me.png', rel: 'noopener' });
  expect(link.target).toBe(target);
  expect(link.click).toHaveBeenCalled();
});

it('refuses what is no address of a picture', () => {
  expect(downloadWebImage('javascript:alert(1)', page)).toBe('unavailable');
});
