import { fireEvent, render, screen } from '@testing-library/react-native';

import { showAppToast } from '@/ui/overlay/toast';

import { NetbarTagEditor } from './tag-editor';

jest.mock('@/shell/access/login-prompt', () => ({}));
jest.mock('@/ui/overlay/toast', () => ({ showAppToast: jest.fn() }));

const TOO_LONG = '长'.repeat(25);

it.each<[value: string[], typed: string, pressed: string, outcome: string | string[], left: string]>([
  [[], ' ', '添加门店标签', '请先输入标签内容', ' '],
  [['包间'], ' 包间 ', '添加门店标签', '该标签已添加', ' 包间 '],
  [[' 包间'], '包间', '添加门店标签', ['包间'], ''],
  [[...'12345678'], '9', '添加门店标签', '门店标签最多8个', '9'],
  [[TOO_LONG], '包间', '添加门店标签', '每个标签须为1至20字', '包间'],
  [[TOO_LONG, '包间'], '写', '删除标签包间', [TOO_LONG], '写'],
  [['包间'], '写', '添加建议标签停车便利', ['包间', '停车便利'], ''],
])('with %j and "%s" typed, %s gives %j', async (value, typed, pressed, outcome, left) => {
  const outcomes: unknown[] = [];
  jest.mocked(showAppToast).mockImplementation((toast) => void outcomes.push(toast?.message));
  await render(<NetbarTagEditor value={value} onChange={(tags) => outcomes.push(tags)} />);
  await fireEvent.changeText(screen.getByLabelText('新增门店标签'), typed);
  await fireEvent.press(screen.getByRole('button', { name: pressed }));
  expect(outcomes).toEqual([outcome]);
  expect(screen.getByLabelText('新增门店标签')).toHaveProp('value', left);
});
