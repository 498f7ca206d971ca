import { openSocket } from './web-socket';
import { openSocket as openBrowserSocket } from './web-socket.web';

it('never puts the session token into the address', () => {
  const made = jest.fn();
  jest.spyOn(globalThis, 'WebSocket').mockImplementation(made as never);
  openSocket('wss://api.example/ws/v2', 'a?>b');
  openBrowserSocket('wss://api.example/ws/v2', 'a?>b');
  expect(made.mock.calls).toEqual([
    ['wss://api.example/ws/v2', null, { headers: { Authorization: 'Bearer a?>b' } }],
    ['wss://api.example/ws/v2', ['bearer', 'YT8-Yg']],
  ]);
});
