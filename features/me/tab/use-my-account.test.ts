import { act, renderHook } from '@testing-library/react-native';

import { allowAccountSessionAccess, blockAccountSessionAccess } from '@/core/account/guard';
import { announceUnseenEnd } from '@/core/deeds';
import { type MineProfile, getMineProfile } from '@/core/profile/mine';

import { getOutfitBagList } from '../api';
import { normalizeOutfitItem } from '../records';
import { useMyAccount } from './use-my-account';

let mockFocus: () => void;
jest.mock('expo-router', () => ({ useFocusEffect: (effect: () => void) => (mockFocus = effect) }));
jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'token' }));
jest.mock('@/core/api/app-config', () => ({ refreshAppConfig: async () => {} }));
jest.mock('@/core/profile/mine', () => ({ getMineProfile: jest.fn(), getMineWalletInfo: async () => ({ money: 5 }) }));
jest.mock('../api', () => ({ ...jest.requireActual('../api'), getOutfitBagList: jest.fn() }));

const focus = () => act(async () => mockFocus());

async function openTab() {
  allowAccountSessionAccess();
  jest.mocked(getMineProfile).mockResolvedValue({ nickname: '小满' });
  jest.mocked(getOutfitBagList).mockResolvedValue([normalizeOutfitItem({ image: 'frame.png', is_use: 1 })]);
  const { result } = await renderHook(useMyAccount);
  await focus();
  return result;
}

test('a failed reload keeps profile and frame; a failed bag alone counts as empty', async () => {
  const account = await openTab();
  jest.mocked(getOutfitBagList).mockRejectedValue(new Error('offline'));
  jest.mocked(getMineProfile).mockRejectedValueOnce(new Error('offline'));
  await focus();
  expect(account.current).toMatchObject({ profile: { data: { nickname: '小满' } }, frame: 'frame.png' });

  await focus();
  expect(account.current).toMatchObject({ profile: { data: { nickname: '小满' } }, frame: '' });
});

test('what ends after its page was left shows here too', async () => {
  const account = await openTab();
  jest.mocked(getMineProfile).mockResolvedValue({ nickname: '云川' });
  await act(async () => announceUnseenEnd());
  expect(account.current).toMatchObject({ profile: { data: { nickname: '云川' } } });
});

test('a reply that comes after the logout shows nothing of the account', async () => {
  const account = await openTab();
  let answer!: (profile: MineProfile) => void;
  jest.mocked(getMineProfile).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await focus();
  blockAccountSessionAccess();
  await act(async () => answer({ nickname: '小满' }));
  await focus();
  expect(account.current).toMatchObject({ profile: { is: 'failed' }, frame: '', balance: '0' });
});
