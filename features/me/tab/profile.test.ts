import { normalizeOutfitItem } from '../records';
import { getUsingAvatarFrameUri, normalizeMineData } from './profile';

test.each([
  [{ goods_id: '0' }, { isCompanion: true }],
  [{ goods_id: 0 }, { isCompanion: false }],
  [{ vip: '1', vip_lv: 3 }, { vip: 'VIP3' }],
  [{ vip: 1 }, { vip: 'VIP' }],
  [{ vip: 2, vip_lv: 3 }, { vip: '' }],
  [
    { avatar: 7, guanzhu: null, talvo_id: null },
    { avatar: '', follows: '0', talvoId: '' },
  ],
])('a profile with %j', (fields, shown) => {
  expect(normalizeMineData({ id: 5, ...fields })).toMatchObject(shown);
});

test('a record that names nobody is no profile', () => {
  expect(normalizeMineData({ lv: 3, nickname: '' })).toBeNull();
});

test('the frame worn is the first in use that has not expired', () => {
  const bag = [
    { image: 'unused' },
    { image: 'expired', is_use: 1, status: '1' },
    { image: ' worn ', is_use: '1' },
    { image: 'second', is_use: 1 },
  ];
  expect(getUsingAvatarFrameUri(bag.map(normalizeOutfitItem))).toBe('worn');
});
