import { act, renderHook } from '@testing-library/react-native';

import { squareChanges } from './changes';
import { readRow } from './records';
import { usePostList } from './use-post-list';

jest.mock('@/ui/overlay/toast');
jest.mock('@/ui/page/refresh-on-focus');

test('a post that the next page brings again shows once, and posts without an id all show', async () => {
  const first = Array.from({ length: 10 }, (_, index) => readRow({ id: index + 1 }));
  const second = [{ id: '10' }, { id: 11 }, {}, {}].map(readRow);
  const askPage = async (page: number) => (page === 1 ? first : second);
  const { result } = await renderHook(() => usePostList(askPage, ''));
  await act(async () => result.current.listProps.onEndReached());
  expect(result.current.listProps.data.slice(9).map(({ id }) => id)).toEqual(['10', '11', '', '']);
});

test('after posts have gone none of those behind them is passed over', async () => {
  let all = Array.from({ length: 25 }, (_, index) => readRow({ id: index + 1 }));
  const askPage = async (page: number) => all.slice((page - 1) * 10, page * 10);
  const { result } = await renderHook(() => usePostList(askPage, ''));
  for (const id of ['2', '5']) {
    all = all.filter((post) => post.id !== id);
    await act(() => squareChanges.emit('gone', { id }));
  }
  for (let ends = 0; ends < 4; ends++) await act(async () => result.current.listProps.onEndReached());
  expect(result.current.listProps.data).toEqual(all);
});
