import { Share } from 'react-native';

import { openShareSheet } from './share-sheet';

it.each([
  ['closed on a phone', new Error('User did not share'), 'resolves'],
  ['closed in a browser', Object.assign(new Error('Share canceled'), { name: 'AbortError' }), 'resolves'],
  ['missing', new Error('Share is not supported in this browser'), 'rejects'],
] as const)('a sheet that is %s', async (_, error, outcome) => {
  jest.spyOn(Share, 'share').mockRejectedValue(error);
  await expect(openShareSheet({ message: '赛事' }))[outcome].toBe(outcome === 'rejects' ? error : undefined);
});
