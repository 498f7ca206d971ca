import { act, render, screen } from '@testing-library/react-native';
import { useImperativeHandle as mockUseHandle } from 'react';
import { View as MockView } from 'react-native';

import { loadVoiceEngine } from '@/core/platform/voice/load-engine';

import { VoiceEngineHost } from './voice-engine-host';

const mockPerform = jest.fn();

jest.mock('../lazy-view', () => ({
  lazyView: () =>
    function Page({ ref, ...props }: { ref: never }) {
      mockUseHandle(ref, () => ({ perform: mockPerform }));
      return <MockView testID="page" {...props} />;
    },
}));

const page = () => screen.queryByTestId('page', { includeHiddenElements: true })?.props;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function load() {
  await render(<VoiceEngineHost />);
  expect(page()).toBeUndefined();
  let loading!: ReturnType<typeof loadVoiceEngine>;
  await act(() => void (loading = loadVoiceEngine('ws://service/ws/voice')));
  return { loading };
}

test("a phone's engine is a web view: each call gets its own answer, and destroying takes the view away", async () => {
  const { loading } = await load();
  await page()!.onReady();
  const engine = await loading;
  const listener = jest.fn();
  await engine.addListener(listener);

  const [switching, starting] = [engine.switchRole('anchor'), engine.startLocalAudio()];
  const [first, second] = mockPerform.mock.calls.flat();
  expect(first).toMatchObject({ name: 'switchRole', value: 'anchor' });
  void page()!.onAnswer(second.id, '未获得麦克风权限');
  await expect(starting).rejects.toThrow('未获得麦克风权限');
  await page()!.onAnswer(first.id, null);
  await switching;

  // The system has ended the view's process, and the page has loaded anew.
  await page()!.onReady();
  expect(listener.mock.calls).toEqual([[{ kind: 'error' }]]);

  await act(() => engine.destroy());
  expect(page()).toBeUndefined();
});

test('a page that never loads is given up', async () => {
  const failing = expect((await load()).loading).rejects.toThrow('did not load');
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  await failing;
  expect(page()).toBeUndefined();
});
