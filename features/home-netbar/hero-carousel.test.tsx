/*
 * Checks which entries of a loose banner list become slides, and which text stands there when none
 * do.
 */
import { render, screen } from '@testing-library/react-native';

import { HomeHeroCarousel } from './hero-carousel';

jest.mock('expo-router', () => ({ useIsFocused: () => false }));
jest.mock('@/ui/media/picture', () => {
  const { Text } = jest.requireActual('@/ui/text');
  return { Picture: ({ source }: { source: string }) => <Text>{source}</Text> };
});

it.each([
  [[{ id: 1, image: ' a ' }, { id: 1, image: 'b' }, { image: ' ' }, 'c', null, {}, { image: 'd' }], true, 'a b d'],
  [[{ id: 1 }], true, '活动加载中'],
  ['no list', false, '暂无活动'],
])('shows the banners that have a picture, or why there are none (%#)', async (swiperList, loading, shown) => {
  await render(<HomeHeroCarousel homeData={{ swiperList }} loading={loading} width={320} />);
  // Two entries share id 1 and both must appear; `' a '` comes out trimmed.
  expect(screen.getAllByText(/[a-d活]/).map(({ props }) => props.children)).toEqual(shown.split(' '));
});
