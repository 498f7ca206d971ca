import { act, render, screen } from '@testing-library/react-native';
import { useImperativeHandle as mockUseHandle } from 'react';
import { View as MockView } from 'react-native';

import { enginePage } from '@/core/platform/voice/engine-page';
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

beforeEach(() => {
  jest.useFakeTimers();
  mockPerform.mockReset();
});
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

  const [switching, starting] = [engine.switchRole('anchor'), engine.startLocalAudio()];
  const [first, second] = mockPerform.mock.calls.flat();
  expect(first).toMatchObject({ name: 'switchRole', value: 'anchor' });
  void page()!.onAnswer(second.id, '未获得麦克风权限');
  await expect(starting).rejects.toThrow('未获得麦克风权限');
  await page()!.onAnswer(first.id, null);
  await switching;

  await act(() => engine.destroy());
  expect(page()).toBeUndefined();
});

test.each([
  ['a live microphone goes on', [], ['enterRoom', 'startLocalAudio']],
  ['one that was switched off meanwhile stays off', ['stopLocalAudio'], ['enterRoom']],
  ['a room that was left meanwhile is not entered', ['exitRoom'], []],
] as const)("the system ends the view's process, and a new view takes over: %s", async (_, meanwhile, repeated) => {
  const { loading } = await load();
  await page()!.onReady();
  const engine = await loading;
  const listener = jest.fn();
  await engine.addListener(listener);
  const unanswered = [engine.enterRoom({} as never), engine.startLocalAudio()];
  const { key } = enginePage.get()!;

  await act(() => page()!.dom.onRenderProcessGone());
  await Promise.all([...unanswered, ...meanwhile.map((name) => engine[name]())]);
  expect(enginePage.get()!.key).not.toBe(key);
  expect(listener.mock.calls).toEqual([[{ kind: 'error' }]]);

  mockPerform.mockClear();
  await page()!.onReady();
  expect(mockPerform.mock.calls.map(([{ name }]) => name)).toEqual(repeated);
  await act(() => engine.destroy());
});

test('a page that never loads is given up', async () => {
  const failing = expect((await load()).loading).rejects.toThrow('请使用最新安装包');
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  await failing;
  expect(page()).toBeUndefined();
});
