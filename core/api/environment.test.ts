import type * as Environment from './environment';

function load(siteEnv: string, prodApiOrigin = 'https://live.test/'): typeof Environment {
  jest.spyOn(console, 'log').mockImplementation();
  jest.doMock('@/core/settings', () => ({
    ...jest.requireActual('@/core/settings'),
    settings: {
      siteEnv,
      prodApiOrigin,
      devApiOrigin: 'https://dev.test',
      fileOrigin: '',
    },
  }));
  let loaded!: typeof Environment;
  jest.isolateModules(() => (loaded = jest.requireActual('./environment')));
  return loaded;
}

it.each([
  ['', 'https://live.test', 'wss://live.test/ws/v2'],
  [' prod ', 'https://live.test', 'wss://live.test/ws/v2'],
  ['dev', 'https://dev.test', 'wss://dev.test/ws/v2'],
  ['prdo', 'https://dev.test', 'wss://dev.test/ws/v2'],
])('speaks, as %p, to %s', (name, origin, socket) => {
  const environment = load(name);
  expect([environment.getApiBaseUrl(), environment.webSocket]).toEqual([origin, socket]);
});

it('speaks, without a setting, to the service that served the page', () => {
  jest.doMock('@/core/platform/service-origin', () => ({ defaultServiceOrigin: 'http://my-pc:8180' }));
  expect(load('', '').webSocket).toBe('ws://my-pc:8180/ws/v2');
});
