/*
 * Declares the screens of one stack, with their titles, headers and gestures. HomeLayout turns the
 * table into one Stack.Screen for each entry, so a page's options are changed in the table and not
 * in the component.
 */
import { Stack } from 'expo-router';

import type { AppStackOptions } from '@/ui/page/stack-header';

import { DARK_HEADER, DARK_PAGE, LIGHT_PAGE } from './stack-headers';

/**
 * With the stack's header off, the title beside it appears in no stack header; the page has to
 * draw its own.
 */
const OWN_HEADER = { headerShown: false };

/**
 * Each key must equal the route's name, by which expo-router matches options to a page. The type
 * accepts any string, so the type checker won't notice a misspelt key.
 */
const screens: Record<string, AppStackOptions> = {
  detail: { title: '游戏详情', ...DARK_PAGE },
  categories: { title: '全部游戏', ...DARK_PAGE },
  training: { title: '陪练', ...OWN_HEADER, gestureEnabled: true },
  search: { title: '搜索', ...LIGHT_PAGE, gestureEnabled: true },
  'user-profile': { title: '用户主页', ...OWN_HEADER, gestureEnabled: true },
  'gift-user': { title: '礼物列表', ...DARK_PAGE },
  order: { title: '下单详情', ...DARK_HEADER, gestureEnabled: true },
  'my-order': { title: '我的订单', ...DARK_HEADER, gestureEnabled: true },
  'order-review': { title: '评价', ...DARK_PAGE, gestureEnabled: true },
  'peipei-center': { title: '陪陪中心', ...OWN_HEADER, gestureEnabled: true },
  guild: { title: '公会大厅', ...OWN_HEADER, gestureEnabled: true },
  'guild-center': { title: '公会中心', ...OWN_HEADER, gestureEnabled: true },
  'guild-members': { title: '公会旗下陪陪', ...OWN_HEADER, gestureEnabled: true },
  photos: { title: '相册', ...DARK_HEADER, gestureEnabled: true },
  settlement: { title: '结算', ...DARK_HEADER, gestureEnabled: true },
  recharge: { title: '充值钻石', ...OWN_HEADER, gestureEnabled: true },
  'diamond-detail': { title: '使用明细', ...OWN_HEADER, gestureEnabled: true },
};

/** Besides the companions it holds the pages of orders, guilds and diamonds. */
export function HomeLayout() {
  return (
    <Stack>
      {Object.entries(screens).map(([name, options]) => (
        <Stack.Screen key={name} name={name} options={options} />
      ))}
    </Stack>
  );
}
