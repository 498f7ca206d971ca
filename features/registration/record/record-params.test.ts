import { parseMembers } from './record-params';

const member = { user_id: 7, nickname: '胜率100%', avatar: '' };
const json = JSON.stringify([null, member, 'text']);

test.each([
  ['as the router decoded it', json, [member]],
  ['still encoded', encodeURIComponent(json), [member]],
  ['missing', '', []],
  ['badly encoded', '%5B%E', []],
  ['no list', JSON.stringify(member), []],
])('members that come %s', (_, text, members) => {
  expect(parseMembers(text)).toEqual(members);
});
