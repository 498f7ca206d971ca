import { isNetbarPublicImageUrl, normalizeNetbarTags } from './venue-profile';

it('tags count code points, and a bad one is told before their number', () => {
  const nine = Array.from('123456789');
  expect(normalizeNetbarTags(['\u3000包间', '🎮'.repeat(20), '包间 '])).toEqual(['包间', '🎮'.repeat(20)]);
  expect(() => normalizeNetbarTags(null)).toThrow('门店标签格式不正确');
  expect(() => normalizeNetbarTags(nine)).toThrow('门店标签最多8个');
  expect(() => normalizeNetbarTags([...nine, ' '])).toThrow('每个标签须为1至20字');
});

it('only a plain web address outside the private papers is public', () => {
  const addresses = [
    ' https://a.test/a.png ',
    'https://a.test/a b.png',
    'ftp://a.test/a.png',
    'https://me@a.test/a.png',
    'https://a.test/api/v1/netbar/material?id=1',
    '/a.png',
  ];
  expect(addresses.filter(isNetbarPublicImageUrl)).toEqual([addresses[0]]);
});
