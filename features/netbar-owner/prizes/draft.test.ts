import { netbarPrizeForm, validateNetbarPoolDraft } from './draft';

const form = { id: 0, name: ' 鼠标 ', image: ' /a.png ', content: '无线', probability: '0.29', initialStock: '007' };

it('a draft is trimmed, counts in whole basis points, and brings a stock for new prizes only', () => {
  const prize = { name: '鼠标', image: '/a.png', content: '无线', conditions: '', probability_bp: 29 };
  expect(validateNetbarPoolDraft([form, netbarPrizeForm({ ...prize, id: 5 })])).toEqual({
    prizes: [
      { ...prize, id: 0, initial_stock: 7 },
      { ...prize, id: 5 },
    ],
  });
  expect(validateNetbarPoolDraft(Array(51).fill(form))).toEqual({ error: '奖品数量须为1～50个' });
});

it.each([
  ['content', [' ', undefined], '请补齐名称、图片和内容'],
  ['image', ['http://a.test/a.png', '//a.test/a.png', '/', '/a b.png'], '图片须为HTTPS或站内路径'],
  ['probability', ['100.5', '7.125', '.5', '5.', ' 5'], '概率须为0～100%，最多两位小数'],
  ['initialStock', ['', '-1', '9007199254740992'], '初始库存须为非负整数'],
])('a bad %s is told with its place', (field, values, text) => {
  for (const value of values) {
    expect(validateNetbarPoolDraft([form, { ...form, [field]: value }, {}])).toEqual({ error: `第2个奖品${text}` });
  }
});
