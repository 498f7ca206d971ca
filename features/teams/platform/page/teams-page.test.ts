import { ApiError } from '@/core/api/api-error';
import { readTeam } from '@/features/teams/records';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { showAppToast } from '@/ui/overlay/toast';

import { createTeamsPage } from './teams-page';

type Call = { name: string; sent: any; resolve: (data: unknown) => void; reject: (error: Error) => void };

/** What has been asked and not answered yet. */
const mockOpen: Call[] = [];
const mockCall = (name: string, sent?: unknown) =>
  new Promise((resolve, reject) => mockOpen.push({ name, sent, resolve, reject }));

jest.mock('@/core/api/account-call', () => ({
  accountGet: (path: string, query: unknown) => mockCall(path.split('/').pop()!, query),
  accountPost: (path: string, body: unknown) => mockCall(`POST ${path.split('/').pop()}`, body),
}));
jest.mock('@/core/api/upload', () => ({ uploadUserImage: () => mockCall('upload') }));
jest.mock('@/core/platform/pick-picture', () => ({ pickPicture: async () => [{ uri: 'file:///logo.png' }] }));
jest.mock('@/shell/access/login-prompt', () => ({ showGlobalLoginPrompt: jest.fn() }));
jest.mock('@/ui/overlay/toast', () => ({ showAppToast: jest.fn() }));

const ways = { toTeam: jest.fn(), toHonors: jest.fn(), toMyTeam: jest.fn(), toList: jest.fn() };
const LAPSED = new ApiError('请先登录');
const BROKEN = new ApiError('网络请求失败');

beforeEach(() => {
  mockOpen.length = 0;
  jest.clearAllMocks();
});

const settle = () => new Promise((resolve) => setTimeout(resolve));
const open = () => mockOpen.map(({ name }) => name);
const toasts = () => jest.mocked(showAppToast).mock.calls.flatMap(([toast]) => toast?.message || []);

/** Answers the oldest open call of that name, and tells what it had sent. */
async function answer(name: string, reply: unknown = {}) {
  await settle();
  expect(open()).toContain(name);
  const [call] = mockOpen.splice(open().indexOf(name), 1);
  if (reply instanceof Error) call!.reject(reply);
  else call!.resolve(reply);
  await settle();
  return call!.sent;
}

function enter(teamId: number | null, tab = 'members') {
  const page = createTeamsPage(teamId, { detailTab: tab, selectedChannel: 'all' }, ways);
  page.enter('list');
  return page;
}

async function answerList(list: object = { list: [{ id: 1 }], last_page: 3 }, applications = {}) {
  await answer('mine');
  return [await answer('list', list), await answer('my-applications', applications)];
}

async function answerTeam(my_role = 'member', review_status = 'approved') {
  await answer('mine');
  await answer('detail', { team: { id: 7, review_status }, my_role });
}

const said = (content: string) => ({ list: [{ id: 1, content }] });

async function enterChannel() {
  const page = enter(7, 'channel');
  await answerTeam();
  await answer('channels');
  await answer('messages', said('早'));
  return page;
}

describe('loading', () => {
  it.each([
    ['captain', 'approved', ['applications']],
    ['captain', 'pending', []],
    ['core', 'approved', ['messages', 'channels']],
    ['none', 'approved', []],
  ])('a "%s" of a team that is %s goes on to ask for %j', async (role, review, next) => {
    enter(7, 'channel');
    await answerTeam(role, review);
    expect(open()).toEqual(next);
  });

  it('offers to load again when the reply names no team', async () => {
    const page = enter(7);
    await answer('mine');
    await answer('detail', null);
    expect(page.state.get().error).toBe('战队加载失败');
  });

  it('goes back to the last page of a list that has shrunk', async () => {
    const page = enter(null);
    await answerList();
    page.choose({ listPage: 3, applicationsPage: 4 });
    await answerList({ last_page: 2 }, { last_page: 3 });
    await answerList({ last_page: 2 }, { last_page: 3 });
    expect(page.loader.get().is).toBe('loading');
    expect(await answerList({ last_page: 2 }, { last_page: 3 })).toMatchObject([{ page: 2 }, { page: 3 }]);
    expect(page.loader.get().is).toBe('ready');
  });

  it.each([
    [BROKEN, [{ id: 1 }], ['网络请求失败'], 0],
    [LAPSED, [], [], 1],
  ])('a silent refresh that ends in "%s" leaves the rows %j', async (failure, rows, told, prompts) => {
    const page = enter(null);
    await answerList();
    page.leave();
    page.enter('list');
    await answer('mine', failure);
    expect(page.loader.get()).toMatchObject({ data: { teams: { rows } } });
    expect([toasts(), page.state.get().error]).toEqual([told, '']);
    expect(showGlobalLoginPrompt).toHaveBeenCalledTimes(prompts);
  });
});

describe('leaving', () => {
  it.each([{}, BROKEN, LAPSED])(
    'an action that ends in %p afterwards is silent, after the honours too',
    async (end) => {
      const page = enter(7);
      await answerTeam();
      page.openTeamHonors();
      page.leave();
      page.enter('list');
      await settle();
      expect(open()).toEqual([]);

      void page.submit('leave', { team_id: 7 });
      page.leave();
      await answer('POST leave', end);
      expect([toasts(), page.state.get().isBusy]).toEqual([[], false]);
      expect(ways.toList).not.toHaveBeenCalled();
      expect(showGlobalLoginPrompt).not.toHaveBeenCalled();
    },
  );

  it('loads the messages again that a look at the honours cut off', async () => {
    const page = await enterChannel();
    page.channel.openChannel('chat');
    page.openTeamHonors();
    page.leave();
    await answer('messages', said('迟到'));
    page.enter('list');
    await answer('messages', said('新的'));
    expect(page.channel.state.get()).toMatchObject({ messageLoading: false, messages: [{ content: '新的' }] });
  });
});

describe('the channel', () => {
  it("never shows one channel's messages under another's title", async () => {
    const { channel } = await enterChannel();
    channel.openChannel('all');
    await answer('messages', LAPSED);
    expect(channel.state.get().messages).toHaveLength(1);

    channel.openChannel('chat');
    channel.openChannel('match');
    channel.openChannel('match');
    await answer('messages', said('闲聊'));
    await answer('messages', LAPSED);
    expect(channel.state.get()).toMatchObject({ messages: [], messageError: '', messageLoading: false });
  });

  it('loads once for its tab, and anew after the page has', async () => {
    const page = enter(7);
    await answerTeam();
    page.channel.openDetailTab('channel');
    await answer('channels');
    await answer('messages', said('早'));
    for (const tab of ['members', 'channel', 'members']) page.channel.openDetailTab(tab);
    expect(open()).toEqual([]);

    page.reload();
    page.reload();
    await answerTeam();
    page.channel.openDetailTab('channel');
    expect(open()).toEqual(['messages', 'channels']);
  });

  it('reloads the channel chosen by then, and counts a message as sent although that fails', async () => {
    const { channel } = await enterChannel();
    channel.type(' 集合 ');
    void channel.handleSend();
    channel.openChannel('party');
    await answer('messages');
    expect(await answer('POST messages')).toEqual({ team_id: 7, channel: 'all', content: '集合' });
    expect(await answer('messages', BROKEN)).toMatchObject({ channel: 'party' });
    expect(channel.composer.get()).toEqual({ text: '', is: 'idle' });
  });

  it('keeps the text of a message that an earlier one is still in the way of', async () => {
    const page = await enterChannel();
    page.channel.type('第一条');
    void page.channel.handleSend();
    page.reload();
    page.channel.type('第二条');
    await page.channel.handleSend();
    await answer('POST messages');
    expect(page.channel.composer.get()).toEqual({ text: '第二条', is: 'failed' });
  });
});

describe('the form', () => {
  const districts = [{ code: '330102', name: '上城区', legacy_codes: ['330104'] }];
  const items = [{ code: '330000', name: '浙江省', cities: [{ code: '330100', name: '杭州市', districts }] }];
  const stored = { id: 7, name: '白鲸', province_code: '330000', city_code: '330100', district_code: '330104' };

  async function openForm(change: object = {}) {
    const { form } = enter(7);
    await answerTeam();
    form.openEditForm(readTeam({ ...stored, ...change }));
    await answer('regions', { version: '1', coverage: {}, items });
    return form;
  }

  it.each([
    [{ name: ' 🐳 ', city_code: '' }, '战队名称需要 2～24 个字符'],
    [{ name: '鲸'.repeat(25) }, '战队名称需要 2～24 个字符'],
    [{ name: '🐳'.repeat(24), district_code: '' }, '请按官方目录选择完整的所在地区'],
  ])('refuses %j', async (change, error) => {
    const form = await openForm(change);
    await form.saveForm();
    expect([form.state.get().error, open()]).toEqual([error, []]);
  });

  it("sends today's region and no team size, and stays open when that fails", async () => {
    const form = await openForm({ intro: ' 你好 ', member_limit: 50 });
    void form.saveForm();
    const sent = await answer('POST update', BROKEN);
    expect(sent).toMatchObject({ team_id: 7, intro: '你好', district_code: '330102', district_name: '上城区' });
    expect(Object.keys(sent)).toHaveLength(13);
    expect([form.state.get().draft?.name, toasts()]).toEqual(['白鲸', ['网络请求失败']]);
  });

  it('takes back the failure of the regions once they have come', async () => {
    const { form } = enter(null);
    form.openCreateForm();
    await answer('regions', BROKEN);
    expect(form.state.get().error).toBe('网络请求失败');
    void form.loadRegions();
    await answer('regions', { version: '1', coverage: {}, items });
    expect(form.state.get()).toMatchObject({ error: '', provinces: [{ name: '浙江省' }] });
  });

  it('keeps an upload out of a form that was opened after it began', async () => {
    const form = await openForm();
    void form.pickLogo();
    form.close();
    form.openCreateForm();
    await answer('upload', '/uploads/1');
    expect(form.state.get().draft?.logo).toBe('');
  });
});
