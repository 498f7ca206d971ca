/**
 * Maps the feed's tabs to the hotType that the list request takes. The followed tab has one fixed
 * type and ignores the sub tab; under the posts tab the sub tab's entry decides.
 */
const FOLLOWED_TAB = 0;
const FOLLOWED_HOT_TYPE = 1;

/** The top tab that has the hot topics and the sub tabs. */
export const POSTS_TAB = 1;

export const SQUARE_TOP_TABS = [
  { title: '关注', currenttop: FOLLOWED_TAB },
  { title: '动态', currenttop: POSTS_TAB },
];

export const SQUARE_SUB_TABS = [
  { title: '最新', currenttiezi: 0, hotType: 0 },
  { title: '推荐', currenttiezi: 1, hotType: 2 },
  { title: '热评', currenttiezi: 2, hotType: 5 },
  { title: '点赞', currenttiezi: 3, hotType: 6 },
  { title: '人气', currenttiezi: 4, hotType: 7 },
];

export function getSquareHotTypeByTab({ currenttop = POSTS_TAB, currenttiezi = 0 }): number {
  if (currenttop === FOLLOWED_TAB) return FOLLOWED_HOT_TYPE;
  // A sub tab that isn't listed falls back to 0, the type of 最新.
  return SQUARE_SUB_TABS.find((tab) => tab.currenttiezi === currenttiezi)?.hotType ?? 0;
}
