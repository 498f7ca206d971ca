import { act, render, screen } from '@testing-library/react-native';

import type SvgaCanvas from '@/ui/media/svga-canvas.dom';

import { ChatGiftAnimationOverlay } from './gift-overlay';

const mockCanvas = jest.fn<null, Parameters<typeof SvgaCanvas>>(() => null);
jest.mock('@/ui/media/svga-canvas.dom', () => ({ __esModule: true, default: mockCanvas }));

const fetchFile = jest.spyOn(globalThis, 'fetch');
const onFinish = jest.fn();
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const rocket = { giftTitle: '火箭', svga: 'https://files/6.svga' };

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  fetchFile.mockResolvedValue({ ok: true, arrayBuffer: async () => Uint8Array.of(1, 2, 255).buffer } as Response);
});

it('lets a banner count up within its time, and starts anew only for another key', async () => {
  const banner = (animationKey: string, quantity: number) => (
    <ChatGiftAnimationOverlay mode="banner" gift={{ ...rocket, animationKey, quantity }} onFinish={onFinish} />
  );
  await render(banner('a', 1));
  await wait(2000);
  await screen.rerender(banner('a', 3));
  expect(screen.root).toHaveTextContent(/送给 房间 火箭 ×3/);
  await wait(600);
  expect(screen.toJSON()).toBeNull();

  await screen.rerender(banner('b', 0));
  expect(screen.root).toHaveTextContent(/送给 房间 火箭 ×1/);
  await screen.rerender(<ChatGiftAnimationOverlay onFinish={onFinish} />);
  await wait(5000);
  expect(onFinish).toHaveBeenCalledTimes(1);
  expect(fetchFile).not.toHaveBeenCalled();
});

it('hands a phone the file itself, and ends once with the animation', async () => {
  await render(<ChatGiftAnimationOverlay gift={rocket} onFinish={onFinish} />);
  await wait(1000);
  const [{ source, onEnd }] = mockCanvas.mock.lastCall!;
  expect(source).toBe('data:application/octet-stream;base64,AQL/');
  await act(onEnd);
  expect(screen.toJSON()).toBeNull();
  await wait(5000);
  expect(onFinish).toHaveBeenCalledTimes(1);
});

it.each(['file:///data/talvo_session', 'javascript:alert(1)//https://'])('never opens %s', async (svga) => {
  await render(<ChatGiftAnimationOverlay gift={{ ...rocket, svga, senderName: {} }} onFinish={onFinish} />);
  await wait(4199);
  expect(screen.getByText('用户')).toBeTruthy();
  expect(fetchFile).not.toHaveBeenCalled();
  await wait(1);
  expect(onFinish).toHaveBeenCalledTimes(1);
});
