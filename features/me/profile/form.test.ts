import { formatDate, parseBirthday, readForm, toSaveBody } from './form';

test('what the page does not show goes back as it came, in the order that the service knows', () => {
  const form = readForm({
    userinfo: {
      nickname: ' 小满 ',
      avatar: 'seen',
      truehead: 'kept',
      shengao: 165,
      voc: 'v',
      vocsen: '7',
      bg_img: 'b',
    },
    biaoqian: [{ name: '幽默', checked: 1 }, { name: '话痨', checked: 0 }, null, { name: '佛系', checked: true }],
  });
  expect(JSON.stringify(toSaveBody(form))).toBe(
    '{"shengri":0,"tizhong":"","zhiye":"","shengao":"165","city":"","voc":"v","vovnew":"","vocsen":7,' +
      '"nickname":"小满","dec":"","sex":1,"avatar":"kept","tags":"幽默@佛系","bg_img":"b"}',
  );
});

test.each([
  [
    { shengri: '0', sex: 0, avatar: 'seen' },
    { shengri: 0, sex: 1, avatar: 'seen', tags: '' },
  ],
  [
    { shengri: '2000-03-05', sex: '2', tizhong: 0 },
    { shengri: '2000-03-05', sex: 2, tizhong: '0' },
  ],
])('%j is saved as %j', (profile, saved) => expect(toSaveBody(readForm(profile))).toMatchObject(saved));

test.each([
  ['2001-5-21', '2001-05-21'],
  ['', '2000-01-01'],
  ['0000-00-00', '2000-01-01'],
  ['去年', '2000-01-01'],
])('for the birthday "%s" the picker opens on %s', (birthday, day) =>
  expect(formatDate(parseBirthday(birthday))).toBe(day),
);
