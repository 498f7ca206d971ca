import { readMember, readTeam } from '../records';
import { formatTeamHeat, formatTeamRegion, readMemberStatus } from './texts';

it.each([
  [{ activity_score: 12.5 }, '12.5'],
  [{ activity_score: '10000' }, '1.0万'],
  [{ activity_score: 11_500 }, '1.2万'],
  [{ activity_score: 99_950 }, '10.0万'],
  [{ activity_score: 105_000 }, '11万'],
  [{ activity_score: null, hot_score: 7 }, '7'],
  [{ activity_score: 0, activity: 500 }, ''],
  [{ activity_score: 'hot', activity: 500 }, ''],
  [{ activity: -3 }, ''],
])('the heat of %j is "%s"', (team, text) => {
  expect(formatTeamHeat(readTeam(team))).toBe(text);
});

it.each([
  ['北京市', '北京市', '东城区', '北京市 / 北京市 / 东城区'],
  ['广东省', '东莞市', '', '广东省 / 东莞市'],
  ['广东省', '', '天河区', ''],
])('the region of "%s", "%s", "%s" is "%s"', (province_name, city_name, district_name, text) => {
  expect(formatTeamRegion({ province_name, city_name, district_name })).toBe(text);
});

it.each([
  [{ status: 'in_game' }, '游戏中'],
  [{ online_status: 0, status: 1 }, '离线'],
  [{ online_status: null, status_text: 'online' }, '在线'],
  [{ online_status: '', status: 1 }, ''],
  [{ status_text: '训练中' }, '训练中'],
])('the presence of %j is "%s"', (member, text) => {
  expect(readMemberStatus(readMember(member))).toBe(text);
});
