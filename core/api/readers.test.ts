import { asFlag, asId, asNumber, asNumberOrNull, asText, firstText, listOf, orNull, recordOf } from './readers';

it.each([
  [' 战队 ', ' 战队 ', null, false],
  [0, '0', 0, false],
  [1, '1', 1, true],
  ['1', '1', 1, true],
  [' -2.5', ' -2.5', -2.5, false],
  [' ', ' ', null, false],
  ['Infinity', 'Infinity', null, false],
  [true, '', null, true],
  [null, '', null, false],
  [[1], '', null, false],
  [{}, '', null, false],
])('reads %j as the text %j, the number %j and the flag %j', (value, text, number, flag) => {
  expect([asText(value), asNumberOrNull(value), asFlag(value)]).toEqual([text, number, flag]);
});

it('takes an id of 0 for none', () => {
  expect([7, '7', 0, '0', null].map(asId)).toEqual(['7', '7', '', '', '']);
});

it('takes the first text that says something', () => {
  expect(firstText(null, ' ', {}, 0, '后')).toBe('0');
  expect(firstText(undefined, ' 名 ')).toBe('名');
});

it('makes a whole record of anything, and drops the rows that are none', () => {
  const readUser = recordOf({ name: asText });
  const readTeam = recordOf({ size: asNumber, captain: orNull(readUser), members: listOf(readUser) });

  for (const odd of [null, 'none', [], { size: 'x', captain: [], members: {} }]) {
    expect(readTeam(odd)).toEqual({ size: 0, captain: null, members: [] });
  }
  expect(readTeam({ size: '5', captain: {}, members: [null, { name: 7 }, 'x', []], unread: 1 })).toEqual({
    size: 5,
    captain: { name: '' },
    members: [{ name: '7' }],
  });
});
