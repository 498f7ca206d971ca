import { ApiError } from '@/core/api/api-error';
import { LoginRequired } from '@/core/errors';
import { readTeam } from '@/features/teams/records';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { showAppToast } from '@/ui/overlay/toast';

import { createChannel } from '../channel/channel';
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
jest.mock('@/core/account/session', () => ({ readSession: async () => ({ userId: 5 }) }));
jest.mock('@/shell/access/login-prompt', () => ({ showGlobalLoginPrompt: jest.fn() }));
jest.mock('@/ui/overlay/toast', () => ({ showAppToast: jest.fn() }));

const ways = { toTeam: jest.fn(), toHonors: jest.fn(), toMyTeam: jest.fn(), toList: jest.fn() };
const LAPSED = new LoginRequired();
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

function enter(teamId: number | null) {
  const page = createTeamsPage(teamId, { detailTab: 'members', selectedChannel: 'all' }, ways);
  return { page, leave: page.enter('list') };
}

async function answerList(list: object = { list: [{ id: 1 }], last_page: 3 }, applications = {}) {
  await answer('mine');
  return [await answer('list', list), await answer('my-applications', applications)];
}

async function answerTeam(detail: object = {}, review_status = 'approved') {
  await answer('mine');
  await answer('detail', { team: { id: 7, review_status }, my_role: 'member', ...detail });
}

describe('loading', () => {
  it.each([
    ['captain', 'approved', ['applications']],
    ['captain', 'pending', []],
    ['core', 'approved', []],
  ])('a "%s" of a team that is %s goes on to ask for %j', async (my_role, review, next) => {
    enter(7);
    await answerTeam({ my_role }, review);
    expect(open()).toEqual(next);
  });

  it('fails when the reply names no team', async () => {
    const { page } = enter(7);
    await answer('mine');
    await answer('detail', null);
    expect(page.loader.get()).toMatchObject({ is: 'failed', error: { message: '战队加载失败' } });
  });

  it('goes back to the last page of a list that has shrunk', async () => {
    const { page } = enter(null);
    await answerList();
    page.choose({ listPage: 3, applicationsPage: 4 });
    await answerList({ last_page: 2 }, { last_page: 3 });
    await answerList({ last_page: 2 }, { last_page: 3 });
    expect(page.loader.get().is).toBe('loading');
    expect(await answerList({ last_page: 2 }, { last_page: 3 })).toMatchObject([{ page: 2 }, { page: 3 }]);
    expect(page.loader.get().is).toBe('ready');
  });

  it.each([
    [BROKEN, ['网络请求失败'], 0],
    [LAPSED, [], 1],
  ])('a silent refresh that ends in "%s" is told once', async (failure, told, prompts) => {
    const { page, leave } = enter(null);
    await answerList();
    leave();
    page.enter('list');
    await answer('mine', failure);
    expect(page.loader.get().is).toBe('ready');
    expect(toasts()).toEqual(told);
    expect(showGlobalLoginPrompt).toHaveBeenCalledTimes(prompts);
  });

  it('coming back from the honours asks for nothing', async () => {
    const { page, leave } = enter(7);
    await answerTeam();
    page.openTeamHonors();
    leave();
    page.enter('list');
    await settle();
    expect(open()).toEqual([]);
  });
});

describe('a change', () => {
  const members = [{ user_id: 1 }, { user_id: 2 }];
  const removal = { team_id: 7, user_id: 2 };

  it('keeps the team on show while it is read again', async () => {
    const { page } = enter(7);
    await answerTeam({ members });
    void page.submit('remove', removal);
    await answer('POST remove');
    expect(page.loader.get()).toMatchObject({ is: 'ready', data: { detail: { members } } });
    await answerTeam({ members: members.slice(0, 1) });
    expect([toasts(), page.deeds.get().running]).toEqual([['成员已移出战队'], null]);
  });

  it.each([
    ['leave', {}, { my_role: 'none' }, '已退出战队'],
    ['leave', {}, { my_role: 'member' }, '网络请求失败'],
    ['transfer', {}, { my_role: 'member' }, '队长已转让'],
    ['apply', {}, { my_role: 'none', application_status: 'pending' }, '申请已提交，等待队长审核'],
    ['remove', removal, { members: [] }, '成员已移出战队'],
    ['remove', removal, { members }, '网络请求失败'],
  ] as const)('whose answer is lost ends in what the team then shows: %s %j %j', async (action, body, now, told) => {
    const { page } = enter(7);
    await answerTeam();
    void page.submit(action, body);
    await answer(`POST ${action}`, BROKEN);
    await answerTeam(now);
    expect(toasts()).toEqual([told]);
    expect(ways.toList).toHaveBeenCalledTimes(Number(told === '已退出战队'));
  });

  it('closes its own question, and none that was opened meanwhile', async () => {
    const { page } = enter(7);
    await answerTeam();
    const question = { title: '移出成员', description: '', action: 'remove', body: removal } as const;
    void page.submit('review', { application_id: 3 });
    page.confirm(question);
    await answer('POST review');
    await answerTeam();
    expect(page.state.get().confirmation).toBe(question);

    void page.submit('remove', removal);
    await answer('POST remove');
    await answerTeam();
    expect(page.state.get().confirmation).toBeNull();
  });

  it('after which the team can no longer be read leaves none of its buttons', async () => {
    const { page } = enter(7);
    await answerTeam({ my_role: 'captain' });
    await answer('applications');
    void page.submit('disband', { team_id: 7 });
    await answer('POST disband', BROKEN);
    await answer('mine');
    await answer('detail', new ApiError('战队已解散'));
    expect(page.loader.get()).toMatchObject({ is: 'failed', error: { message: '战队已解散' } });
  });

  it('that ends after its page was left is told, and leads nowhere', async () => {
    const { page, leave } = enter(7);
    await answerTeam();
    void page.submit('leave', { team_id: 7 });
    leave();
    await answer('POST leave');
    expect(toasts()).toEqual(['已退出战队']);
    expect(ways.toList).not.toHaveBeenCalled();
  });
});

describe('the channel', () => {
  const said = (content: string, user_id = 1) => ({ list: [{ id: content, content, user_id }] });

  async function openChannel() {
    const { page } = enter(7);
    const channel = createChannel(7, page.place);
    mockOpen.length = 0;
    const leave = channel.enter('all');
    await answer('channels');
    await answer('messages', said('早'));
    return { page, channel, leave };
  }

  it('is read again only where its messages have not come', async () => {
    const { page, channel, leave } = await openChannel();
    leave();
    channel.enter('all')();
    expect(open()).toEqual([]);

    page.place.patch({ selectedChannel: 'chat' });
    channel.enter('chat')();
    await answer('messages', said('迟到'));
    channel.enter('chat');
    await answer('messages', said('新的'));
    expect(channel.loader.get()).toMatchObject({ data: { of: 'chat', messages: [{ content: '新的' }] } });
  });

  it.each([
    [said('集合', 5), '', ''],
    [said('集合', 6), ' 集合 ', '网络请求失败'],
  ])('a word whose answer is lost was said if %j tells of it', async (messages, text, failure) => {
    const { channel } = await openChannel();
    channel.type(' 集合 ');
    void channel.handleSend();
    void channel.handleSend();
    expect(await answer('POST messages', BROKEN)).toEqual({ team_id: 7, channel: 'all', content: '集合' });
    await answer('messages', messages);
    expect([channel.composer.get(), open()]).toEqual([{ text, failure }, []]);
  });

  it('a word that proves to have been said leaves the field at the next press, and is not said twice', async () => {
    const { channel } = await openChannel();
    channel.type('集合');
    void channel.handleSend();
    await answer('POST messages', BROKEN);
    await answer('messages', BROKEN);
    expect(channel.composer.get().text).toBe('集合');
    void channel.handleSend();
    await answer('messages', said('集合', 5));
    expect([channel.composer.get().text, open()]).toEqual(['', []]);
  });

  it('a word sent before the messages have come is not taken for an older one of the same text', async () => {
    const { page, channel } = await openChannel();
    page.place.patch({ selectedChannel: 'chat' });
    channel.enter('chat');
    channel.type('收到');
    void channel.handleSend();
    await answer('POST messages', BROKEN);
    await answer('messages', said('收到', 5));
    await answer('messages', said('收到', 5));
    const failure = '网络请求失败，可能已经生效，请核对后再试';
    expect([channel.composer.get(), toasts()]).toEqual([{ text: '收到', failure }, [failure]]);
  });
});

describe('the form', () => {
  const districts = [{ code: '330102', name: '上城区', legacy_codes: ['330104'] }];
  const items = [{ code: '330000', name: '浙江省', cities: [{ code: '330100', name: '杭州市', districts }] }];
  const stored = { id: 7, name: '白鲸', province_code: '330000', city_code: '330100', district_code: '330104' };

  async function openForm(change: object = {}) {
    const { page } = enter(7);
    await answerTeam();
    page.form.openEditForm(readTeam({ ...stored, ...change }));
    await answer('regions', { version: '1', coverage: {}, items });
    return page.form;
  }

  it.each([
    [{ name: ' 🐳 ', city_code: '' }, '战队名称需要 2～24 个字符'],
    [{ name: '鲸'.repeat(25) }, '战队名称需要 2～24 个字符'],
    [{ name: '🐳'.repeat(24), district_code: '' }, '请按官方目录选择完整的所在地区'],
  ])('refuses %j until something is changed', async (change, text) => {
    const form = await openForm(change);
    await form.saveForm();
    expect([form.state.get().error, open()]).toEqual([{ text }, []]);
    form.edit({ name: '白鲸' });
    expect(form.state.get().error).toBeNull();
  });

  it("sends today's region and no team size, and stays open when that fails", async () => {
    const form = await openForm({ intro: ' 你好 ', member_limit: 50 });
    void form.saveForm();
    const sent = await answer('POST update', BROKEN);
    expect(sent).toMatchObject({ team_id: 7, intro: '你好', district_code: '330102', district_name: '上城区' });
    expect(Object.keys(sent)).toHaveLength(13);
    await answerTeam();
    expect([form.state.get().draft?.name, toasts()]).toEqual(['白鲸', ['网络请求失败']]);
  });

  it('asks again for regions that failed to come', async () => {
    const { page } = enter(null);
    page.form.openCreateForm();
    await answer('regions', BROKEN);
    expect(page.form.regions.get()).toMatchObject({ is: 'failed' });
    page.form.loadRegions();
    await answer('regions', { version: '1', coverage: {}, items });
    expect(page.form.regions.get()).toMatchObject({ data: [{ name: '浙江省' }] });
  });
});
