/*
 * Checks that checkSettings throws for a malformed update host or page script and names the
 * variable at fault. Each case replaces one field of the shared settings object, so
 * restoreAllMocks must put it back before the next case.
 */
import { checkSettings, settings } from './settings';

afterEach(() => jest.restoreAllMocks());

it.each(['https://files.example', 'files.example:8443', 'Files.example', 'files.example/', ' '])(
  'stops a build whose update host %j no address could match',
  (host) => {
    jest.replaceProperty(settings, 'updateHost', host);
    expect(checkSettings).toThrow('EXPO_PUBLIC_UPDATE_HOST');
  },
);

// An empty host is skipped by the truthiness test in checkSettings; the single space above is
// truthy and reaches the pattern.
it.each(['', 'files-1.example'])('takes the update host %j', (host) => {
  jest.replaceProperty(settings, 'updateHost', host);
  expect(checkSettings).not.toThrow();
});

it.each(['http://localhost/wx.js', '//res.example/wx.js', 'data:text/javascript,1', ''])(
  'stops a build that would run the page script %j',
  (address) => {
    jest.replaceProperty(settings, 'wechatPageScript', address);
    expect(checkSettings).toThrow('EXPO_PUBLIC_WECHAT_PAGE_SCRIPT');
  },
);
