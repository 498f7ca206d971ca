import {
  getUserAppearanceBadges,
  getUserAppearanceImages,
  normalizeUserAppearance,
  readAppearanceImage,
} from './appearance';

const nothing = { id: '', title: '', image: '' };

it.each([undefined, 'someone', {}, { appearance: null }])('finds nothing to wear in %j', (user) => {
  expect(normalizeUserAppearance(user)).toEqual({ avatarFrame: nothing, pendant: nothing, badges: [] });
});

it('takes the frame in either spelling and keeps what else the service sent', () => {
  const frame = { avatar_frame: ' /a.png ', avatarFrame: '/b.png', theme: 'night' };
  expect(normalizeUserAppearance({ appearance: frame })).toMatchObject({
    theme: 'night',
    avatarFrame: { id: ' /a.png ', title: '', image: '/a.png' },
  });
  const older = { avatar_frame: null, avatarFrame: { code: 'gold', url: '/b.png', until: 9 } };
  expect(normalizeUserAppearance({ appearance: older }).avatarFrame).toEqual({
    ...older.avatarFrame,
    id: 'gold',
    title: 'gold',
    image: '/b.png',
  });
});

it('reads the first picture field that holds one', () => {
  expect(readAppearanceImage({ image: '  ', url: 7, gift_image: ' /gift.png' })).toBe('/gift.png');
});

it('drops badges with nothing to show, then counts', () => {
  const badges = [' MVP ', '', { name: '队长' }, { code: 'vip' }, {}, 5, { image: '/x.png' }];
  const user = { appearance: { badges } };
  expect(getUserAppearanceBadges(user, 9)).toMatchObject([
    { id: 'MVP', title: 'MVP', image: '' },
    { id: '队长', title: '队长' },
    { id: 'vip', title: 'vip' },
    { id: '', title: '', image: '/x.png' },
  ]);
  const counts = [undefined, 0, -1, NaN, 1.9, 3];
  expect(counts.map((count) => getUserAppearanceBadges(user, count).length)).toEqual([2, 0, 0, 0, 1, 3]);
});

it('tells the pendant only when asked', () => {
  const user = { appearance: { avatar_frame: '/f.png', pendant: '/p.png' } };
  expect(getUserAppearanceImages(user)).toEqual({ avatarFrame: '/f.png', pendant: '' });
  expect(getUserAppearanceImages(user, true).pendant).toBe('/p.png');
});
