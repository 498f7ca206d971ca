import { couponReceivedText, couponValidityText } from './texts';

it('writes times as they are in Beijing', () => {
  expect(couponValidityText(null, 1_767_198_600)).toBe('未设置 至 2026-01-01 00:30（北京时间）');
  expect(couponValidityText(0, 9e15)).toBe('未设置 至 未设置（北京时间）');
  expect(couponReceivedText(0)).toBe('领取时间未记录');
});
