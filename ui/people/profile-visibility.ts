type AccountId = { accountId?: number | string };

/** How often the account has blocked somebody since the app started. */
let marker = { accountId: '', count: 0 };

/** Tells every list that may show a person just blocked to load again. */
export function markProfileVisibilityRefresh({ accountId = '' }: AccountId): number {
  if (accountId === '') return 0;
  marker = { accountId: String(accountId), count: getProfileVisibilityRefreshMarker({ accountId }) + 1 };
  return marker.count;
}

export const getProfileVisibilityRefreshMarker = ({ accountId = '' }: AccountId): number =>
  String(accountId) === marker.accountId ? marker.count : 0;
