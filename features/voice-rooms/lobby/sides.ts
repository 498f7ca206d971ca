/*
 * Holds the texts, icons and routes that differ between the two sides, looked up by the side's
 * key.
 */
import type { ENTERTAINMENT_TABS } from '@/shell/tabs/voice-tab';

/**
 * Both types follow from the list of tabs, so a new tab there widens `Side` and needs an entry
 * below.
 */
export type SideTab = (typeof ENTERTAINMENT_TABS)[number];
export type Side = SideTab['key'];

/** Where the two sides of the tab differ in words and ways only. */
export const SIDES = {
  rooms: {
    banner: '用声音遇见有趣的灵魂',
    searchLabel: '搜索已加载的房间',
    searchPlaceholder: '搜索已加载的房间 / 房主',
    moreLabel: '查看更多房间',
    moreRoute: '/voice-rooms',
    emptyIcon: 'waveform',
    emptyText: '暂无可进入的语聊房',
  },
  companions: {
    banner: '找到你的专属电竞师',
    searchLabel: '搜索电竞师',
    searchPlaceholder: '搜索电竞师昵称 / ID',
    moreLabel: '查看更多电竞师',
    moreRoute: '/home/training',
    emptyIcon: 'account-search-outline',
    emptyText: '暂无电竞师',
  },
} as const;
