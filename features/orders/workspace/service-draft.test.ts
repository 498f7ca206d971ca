import { getGameCertificationAuth } from '../api';
import { readPeipeiCenter } from './records';
import { holds, prepareServiceDraft } from './service-draft';

jest.mock('../api');

function prepare(service: object, reply: unknown) {
  jest.mocked(getGameCertificationAuth).mockResolvedValue(reply);
  return prepareServiceDraft(readPeipeiCenter({ game: [{ id: 101, game_id: 1, ...service }] }).game[0]!);
}

const units = { money_list: '["局"]' };

it("lays the certification over the service, but keeps the service's id", async () => {
  const draft = await prepare({ type: 0, lufei: 5 }, { class: units, game: { id: 7, type: '1' } });
  expect(draft).toMatchObject({
    id: '101',
    pictureLimit: 6,
    record: { type: '1', lufei: 5 },
    prices: [{ body: '局' }],
  });
});

it.each([
  [{ game_id: null }, { class: units, game: {} }, '缺少游戏信息，无法加载服务详情'],
  [{}, { class: units, game: [] }, '服务详情加载失败'],
  [{}, { class: null, game: { money_list: ['局'] } }, '当前游戏未配置价格单位，请联系平台客服。'],
])('opens no editor for %j with %j', async (service, reply, text) => {
  await expect(prepare(service, reply)).rejects.toThrow(text);
});

it.each([
  ['what was sent', { dec: ' 慢慢教 ', zhi: '18.' }, true],
  ['another text', { dec: '马上教', zhi: '18' }, false],
  ['another price', { dec: '慢慢教', zhi: '81' }, false],
])('tells %s from what the service holds', async (_, { dec, zhi }, isHeld) => {
  const draft = await prepare({}, { class: units, game: { dec: '慢慢教', money_list: [{ body: '局', zhi: 18 }] } });
  expect(holds(draft, { id: '101', dec, moneyList: [{ body: '局', zhi }] })).toBe(isHeld);
});
