import type { Application, Price } from '../companions/companions.ts';
import type { Game } from '../companions/games.ts';
import { type Asked, Refusal, fileAddress, fileAddresses, text } from '../frame/calls.ts';
import { toCents } from '../people/wallet.ts';

function required(value: unknown, refusal: string) {
  if (!text(value)) throw new Refusal(refusal);
  return text(value);
}

/** One price for each of the game's units. */
function readPrices(sent: unknown, { units }: Game): Price[] {
  const entries: (Asked | null)[] = Array.isArray(sent) ? sent : [];
  return units.map((unit) => {
    const entry = entries.find((other) => text(other?.body) === unit);
    const amount = toCents(Number(required(entry?.zhi, '请填写完整价格')));
    if (!Number.isFinite(amount) || amount < 0) throw new Refusal('价格不正确');
    return { unit, amount };
  });
}

export const readApplication = (asked: Asked, game: Game): Application => ({
  city: required(asked.city, '请选择城市'),
  skill: text(asked.jineng),
  region: text(asked.daqu),
  position: text(asked.weizhi),
  style: text(asked.leixing),
  screenshot: fileAddress(required(asked.bg_img, '请上传技能截图')),
  intro: required(asked.dec, '请输入技能介绍'),
  prices: readPrices(asked.money_list, game),
  voice: { url: fileAddress(required(asked.voc, '请上传语音介绍')), seconds: Number(text(asked.vocsen)) || 0 },
  album: [],
});

/** Without pictures the album stays. */
export const readChanges = ({ dec, money_list, images }: Asked, game: Game): Partial<Application> => ({
  prices: readPrices(money_list, game),
  intro: required(dec, '请填写介绍'),
  ...(text(images) && { album: fileAddresses(images) }),
});
