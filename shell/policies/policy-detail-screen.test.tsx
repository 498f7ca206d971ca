import { render, screen, userEvent } from '@testing-library/react-native';
import { useLocalSearchParams } from 'expo-router';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { api } from '@/core/api/request';

import { PolicyDetailScreen } from './policy-detail-screen';

jest.mock('@/core/api/request');
jest.mock('expo-router', () => ({ useRouter: () => ({}), useLocalSearchParams: jest.fn() }));

const answer = (reply: unknown) => jest.mocked(api.post).mockResolvedValue(reply);

async function open(params: Record<string, string | string[]>) {
  jest.mocked(useLocalSearchParams).mockReturnValue(params);
  await render(
    <SafeAreaInsetsContext value={{ top: 24, right: 0, bottom: 0, left: 0 }}>
      <PolicyDetailScreen />
    </SafeAreaInsetsContext>,
  );
}

it.each([
  [{ id: '5', type: 'msg' }, '', '协议详情'],
  [{ id: ['27', '31'], type: 'pages', title: '用户协议' }, '', '用户协议'],
  [{ id: '27', type: 'pages', title: '用户协议' }, '用户协议（新版）', '用户协议（新版）'],
])('shows the page of %j, titled "%s", as %s', async (params, title, shown) => {
  answer({ code: 1, data: { title, detail: '' } });
  await open(params);
  expect(await screen.findByText('暂未配置正文内容')).toBeTruthy();
  expect(screen.getByRole('header')).toHaveTextContent(shown);
  expect(api.post).toHaveBeenLastCalledWith('/api/index/page', { ...params, id: [params.id].flat()[0] });
});

it.each([
  [{ code: 0, msg: '页面已下线' }, '页面已下线'],
  [{ code: 1, data: null }, '内容暂不可用，请稍后重试'],
  [{ code: 1, data: { detail: 5 } }, '内容暂不可用，请稍后重试'],
])('tells why %j shows no page, and tries again', async (reply, message) => {
  answer(reply);
  await open({ id: '27', type: 'pages', title: '中奖通知' });
  expect(await screen.findByText(message)).toBeTruthy();
  expect(screen.getByRole('header')).toHaveTextContent('协议详情');

  answer({ code: 1, data: { detail: '' } });
  await userEvent.press(screen.getByText('重新加载'));
  expect(await screen.findByText('暂未配置正文内容')).toBeTruthy();
});
