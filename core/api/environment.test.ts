import type * as Environment from './environment';

function load(siteEnv: string): typeof Environment {
  jest.spyOn(console, 'log').mockImplementation();
  jest.doMock('@/core/settings', () => ({
    ...jest.requireActual('@/core/settings'),
    settings: {
      siteEnv,
      prodApiOrigin: 'https://live.test/',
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
