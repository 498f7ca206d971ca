import { checkVideo, getVideoLimits } from './media/rules';
import {
  NO_TOOLS,
  type PublishToolKind,
  type PublishTools,
  normalizePublishHttpUrl,
  validatePublishToolDraft,
} from './tools';

const options = (...bodies: string[]) => bodies.map((body) => ({ body, zhi: 0 }));
const packet = (hongbaobody: string, hongbaonum: string) => ({ hongbaobody, hongbaonum });

test.each<[PublishToolKind, Partial<PublishTools>, unknown, string]>([
  ['cloud', { cloudbodypass: '8k2m' }, 0, '请填写网盘地址'],
  ['poll', { talvolist: options('甲') }, 0, '请填写投票标题'],
  ['poll', { talvobody: '选' }, 0, '请至少添加一个投票选项'],
  ['poll', { talvobody: '选', talvolist: options('甲', ' ', '') }, 0, '第2个投票选项为空'],
  ['poll', { talvobody: '选', talvolist: options('甲') }, 0, ''],
  ['redPacket', packet('1.2.3', '1'), 10, '请填写红包金额和数量'],
  ['redPacket', packet('5', '0'), 10, '请填写红包金额和数量'],
  ['redPacket', packet('0.5', '1'), 0, '红包金额最低1'],
  ['redPacket', packet('10.01', '20'), '10', '你的余额不足发放红包'],
  ['redPacket', packet('10', '20'), 10, '人均不低于1'],
  ['redPacket', packet('10', '10'), 10, ''],
  ['redPacket', packet('10', '1'), undefined, ''],
])('%s with %j and a balance of %j: "%s"', (kind, fields, balance, problem) => {
  expect(validatePublishToolDraft(kind, { ...NO_TOOLS, ...fields }, balance)).toBe(problem);
});

test.each([
  [' example.com ', 'http://example.com'],
  ['HTTP://x', 'HTTP://x'],
  ['https://x', 'https://x'],
  [' ', ''],
])('the address "%s" is sent as "%s"', (typed, sent) => expect(normalizePublishHttpUrl(typed)).toBe(sent));

const FIFTY_MB = 50 * 1024 * 1024;

test.each([
  [FIFTY_MB, 15_000, getVideoLimits('50', '15', false), ''],
  [FIFTY_MB + 1, 99_000, getVideoLimits('50', '15', false), '请勿超过50M'],
  [NaN, 15_001, getVideoLimits(50, 15, false), '视频时长不能超过15秒'],
  [1, 45_000, getVideoLimits(50, 15, true), ''],
  [1, 60_001, getVideoLimits(50, 90, true), '视频时长不能超过60秒'],
  [FIFTY_MB * 9, 999_000, getVideoLimits(undefined, 0, false), ''],
])('a video of %d bytes and %d ms under %j: "%s"', (size, duration, limits, problem) => {
  expect(checkVideo({ size, duration }, limits)).toBe(problem);
});
