import { act, renderHook } from '@testing-library/react-native';

import { readGoods } from './records';
import { usePostList } from './use-post-list';

jest.mock('@/ui/overlay/toast');

test('a post that the next page brings again shows once, and posts without an id all show', async () => {
  const first = Array.from({ length: 10 }, (_, index) => readGoods({ id: index + 1 }));
  const second = [{ id: '10' }, { id: 11 }, {}, {}].map(readGoods);
  const askPage = async (page: number) => (page === 1 ? first : second);
  const { result } = await renderHook(() => usePostList(askPage, ''));
  await act(async () => result.current.listProps.onEndReached());
  expect(result.current.listProps.data.slice(9).map(({ id }) => id)).toEqual(['10', '11', '', '']);
});
