import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { allowAccountSessionAccess } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import type { Fields } from '@/core/api/readers';
import { uploadUserImage } from '@/core/api/upload';
import { AccountChanged, LoginRequired } from '@/core/errors';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { showAppToast } from '@/ui/overlay/toast';

import { NetbarOwnerActivitiesLive } from './owner-activities';
import { NetbarOwnerPlayersLive } from './owner-players';
import { requestNetbar } from './request';

jest.mock('./request');
jest.mock('expo-router', () => {
  const { useEffect } = jest.requireActual('react');
  return { useFocusEffect: (effect: () => void) => useEffect(effect, [effect]), useIsFocused: () => true };
});
/** Both of its dialogs are left as they open, at the present moment. */
jest.mock('@react-native-community/datetimepicker', () => ({
  DateTimePickerAndroid: { open: ({ value, onValueChange }: never) => (onValueChange as Function)({}, value) },
}));
jest.mock('@/core/api/upload');
jest.mock('@/core/platform/pick-picture', () => ({
  preloadPicker() {},
  releasePicked() {},
  pickPicture: async () => [{ uri: 'a.png' }],
}));
jest.mock('@/shell/access/login-prompt', () => ({ showGlobalLoginPrompt: jest.fn() }));
jest.mock('@/ui/overlay/toast', () => ({ showAppToast: jest.fn() }));

/** The requests that wait for their answer, the oldest first. */
let open: ({ path: string; sent?: Fields } & PromiseWithResolvers<unknown>)[];

/** Answers the oldest request, which must be this one. */
async function answer(path: string, sent: Fields, reply: unknown = {}) {
  const request = open.shift()!;
  expect(request).toMatchObject({ path, sent });
  await act(async () => (reply instanceof Error ? request.reject(reply) : request.resolve(reply)));
}

const button = (name: string, place = 0) => screen.getAllByRole('button', { name })[place]!;
const press = (name: string, place = 0) => act(async () => void fireEvent.press(button(name, place)));

beforeEach(() => {
  jest.clearAllMocks();
  allowAccountSessionAccess();
  open = [];
  jest.mocked(requestNetbar).mockImplementation((path, _, sent) => {
    open.push({ path, sent, ...Promise.withResolvers() });
    return open.at(-1)!.promise;
  });
});

describe('companions', () => {
  const show = (venueActive = true) =>
    render(<NetbarOwnerPlayersLive venueId={7} accountKey="1" venueActive={venueActive} onClose={() => {}} />);

  function list(status: string, page: number, total: number, ids: number[]) {
    const row = { venue_id: 7, status, avatar: '' };
    const items = ids.map((id) => ({ ...row, id, player_user_id: id, nickname: `Ace${id}`, talvo_id: `88${id}` }));
    return answer('owner/players', { status, page }, { venue_id: 7, page, page_size: 20, total, items });
  }

  it('goes to the last page when the one on show has emptied', async () => {
    await show();
    await list('bound', 1, 21, [1]);
    await press('下一页');
    await list('bound', 2, 21, [21]);
    await press('解绑');
    expect(screen.getByText('确认解除绑定「Ace21」？历史订单归属不会被改写。')).toBeTruthy();
    await press('确认操作');
    expect(screen.getByRole('tab', { name: '申请加入' })).toBeDisabled();
    await answer('owner/player-unbind', { player_user_id: 21 });
    await list('bound', 2, 20, []);
    expect(screen.queryByText('暂无已绑定电竞师')).toBeNull();
    // Once for the page that is on show now, and once more for the end of the deed.
    for (let times = 0; times < 2; times++) await list('bound', 1, 20, [1]);
    expect(screen.getByText('第1/1页 · 共20人')).toBeTruthy();
  });

  it('searches the page, and at a closed venue only refuses applicants', async () => {
    await show(false);
    await list('bound', 1, 2, [1, 2]);
    await fireEvent.changeText(screen.getByLabelText('按昵称或Talvo号筛选本页电竞师'), ' aCE2 882 ');
    expect(screen.getAllByText(/^Ace/)).toHaveLength(1);

    await fireEvent.press(screen.getByRole('tab', { name: '申请加入' }));
    await list('pending', 1, 1, [3]);
    expect(button('同意')).toBeDisabled();
    await press('拒绝');
    await press('确认操作');
    await answer('owner/player-review', { player_user_id: 3, decision: 'reject' }, new ApiError(''));
    await list('pending', 1, 1, [3]);
    expect(showAppToast).toHaveBeenLastCalledWith({ type: 'error', message: '操作结果未确定，请刷新核实' });

    await press('拒绝');
    await press('确认操作');
    await list('pending', 1, 1, [3]);
    await answer('owner/player-review', { player_user_id: 3, decision: 'reject' }, new ApiError(''));
    await list('pending', 1, 0, []);
    await list('bound', 1, 0, []);
    expect(showAppToast).toHaveBeenLastCalledWith({ type: 'success', message: '操作已完成，正在刷新名单。' });
    expect(screen.getByText('暂无待审核申请')).toBeTruthy();
  });

  it.each([
    ['同意', 'approve', [3], '操作已完成，正在刷新名单。'],
    // Withdrawn, or turned away by another device.
    ['同意', 'approve', [2], '网络请求失败'],
    ['拒绝', 'reject', [2], '操作已完成，正在刷新名单。'],
    ['拒绝', 'reject', [3], '网络请求失败'],
  ])('a lost "%s" shows in the companions: %s, %j', async (name, decision, lastBound, message) => {
    await show();
    await list('bound', 1, 0, []);
    await fireEvent.press(screen.getByRole('tab', { name: '申请加入' }));
    await list('pending', 1, 1, [3]);
    await press(name);
    await press('确认操作');
    await answer('owner/player-review', { player_user_id: 3, decision }, new ApiError('网络请求失败'));
    await list('pending', 1, 0, []);
    await list('bound', 1, 21, [1]);
    await list('bound', 2, 21, lastBound);
    expect(showAppToast).toHaveBeenLastCalledWith(expect.objectContaining({ message }));
  });

  it('does not take a companion on the next page for one who has left', async () => {
    await show();
    await list('bound', 1, 20, [3]);
    await press('解绑');
    await press('确认操作');
    await answer('owner/player-unbind', { player_user_id: 3 }, new ApiError('网络请求失败'));
    // Another device has let somebody in meanwhile: once for the page on show, once for the proof.
    for (let times = 0; times < 2; times++) await list('bound', 1, 21, [4]);
    await list('bound', 2, 21, [3]);
    expect(showAppToast).toHaveBeenLastCalledWith(expect.objectContaining({ message: '网络请求失败' }));
  });

  it.each([
    ['the same account', () => {}, [['/me/netbar']]],
    ['an earlier account', allowAccountSessionAccess, []],
  ])('asks for a login only where it lapsed for the one signed in: %s', async (_, meanwhile, prompts) => {
    await show();
    meanwhile();
    await answer('owner/players', {}, new LoginRequired());
    expect(jest.mocked(showGlobalLoginPrompt).mock.calls).toEqual(prompts);
    expect(screen.queryAllByRole('alert')).toHaveLength(prompts.length);
  });

  it('says nothing of an action that ends under another account', async () => {
    await show();
    await list('bound', 1, 1, [1]);
    await press('解绑');
    await press('确认操作');
    allowAccountSessionAccess();
    await answer('owner/player-unbind', {}, new AccountChanged());
    expect(showGlobalLoginPrompt).not.toHaveBeenCalled();
    expect(open).toEqual([]);
  });
});

it('does not take a failure for no activities', async () => {
  await render(<NetbarOwnerActivitiesLive showTop={() => {}} />);
  await answer('owner/activities', {}, new ApiError('网络请求失败'));
  expect(screen.queryByText('还没有活动')).toBeNull();
  await press('重试');
  await answer('owner/activities', {}, { items: [] });
  expect(screen.getByText('还没有活动')).toBeTruthy();
});

describe('activities', () => {
  const activity = { description: '来玩', activity_type: 'online', start_at: 60, end_at: 120, status: 'hidden' };
  const items = [1, 2].map((id) => ({ ...activity, id, title: `活动${id}`, poster_image: `/${id}.png` }));
  const list = (reply: unknown = { items }) => answer('owner/activities', { status: '' }, reply);
  const field = (name: string) => screen.getByPlaceholderText(name);

  beforeEach(async () => {
    await render(<NetbarOwnerActivitiesLive showTop={() => {}} />);
    await list();
    await press('编辑');
  });

  it('puts a poster into the opening that asked for it, and into no other', async () => {
    jest.mocked(uploadUserImage).mockResolvedValueOnce('/first.png');
    await press('从相册选择宣传图');
    expect(field('或粘贴宣传图链接')).toHaveDisplayValue('/first.png');

    const upload = Promise.withResolvers<string>();
    jest.mocked(uploadUserImage).mockReturnValueOnce(upload.promise);
    await press('从相册选择宣传图');
    await press('编辑', 1);
    await act(async () => upload.resolve('/late.png'));
    expect(field('或粘贴宣传图链接')).toHaveDisplayValue('/2.png');
  });

  it('closes only the editor that was saved', async () => {
    await press('保存草稿');
    expect(field('活动标题')).toHaveProp('readOnly', true);
    await press('编辑', 1);
    await answer('owner/activity/save', { id: 1, status: 'draft', start_at: 60 });
    await list();

    await fireEvent.changeText(field('活动标题'), '新标题');
    await press('发布活动');
    await answer('owner/activity/save', { id: 2 }, new ApiError('稍后再试'));
    await list();
    await press('发布活动');
    await answer('owner/activity/save', { id: 2, title: '新标题', status: 'published' });
    await list();
    expect(screen.queryByText('编辑活动')).toBeNull();
  });

  it.each([
    ['publishes a new one once, also where the answer and the reading after it are lost', {}, false],
    ['takes no other of the same title for it', { description: '另一台写的' }, true],
  ])('%s', async (_, change, isOpen) => {
    await press('新建活动');
    const fields = { 活动标题: '新活动', 线下活动地点: '大厅', 活动内容与参与说明: '来玩', 或粘贴宣传图链接: '/a.png' };
    for (const [name, text] of Object.entries(fields)) await fireEvent.changeText(field(name), text);
    for (const name of ['开始时间', '结束时间']) await fireEvent.press(screen.getByLabelText(name));
    await press('发布活动');
    const sent = open[0]!.sent;
    await answer('owner/activity/save', { id: 0, title: '新活动' }, new ApiError('网络请求失败'));
    await list(new ApiError('网络请求失败'));
    await press('发布活动');
    await list({ items: [{ ...sent, id: 3, ...change }, ...items] });
    expect(!!screen.queryByPlaceholderText('活动标题')).toBe(isOpen);
    expect(open.map(({ path }) => path)).toEqual(isOpen ? ['owner/activity/save'] : []);
  });

  it('changes one status at a time, and keeps the cards under a failed reload', async () => {
    await press('重新发布');
    await press('重新发布', 1);
    await answer('owner/activity/status', { id: 1, status: 'published' });
    expect(screen.getByText('活动1')).toBeTruthy();
    await list(new LoginRequired());
    expect(screen.getByRole('alert')).toHaveTextContent('请先登录');
    expect(screen.getByText('活动1')).toBeTruthy();
    expect(showGlobalLoginPrompt).not.toHaveBeenCalled();
  });
});
