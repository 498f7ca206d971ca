import { type Game, games } from '../companions/games.ts';
import { Refusal, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { readApplication } from './applications.ts';
import { applicationRecord } from './records.ts';

const REFUSED = 3;

/** Real services send some lists as JSON text; so does this one. */
const GAME_WITH_TEXT_LISTS = 2;

const cities = ['北京', '上海', '广州', '深圳', '杭州', '成都', '武汉', '南京', '长沙', '苏州', '厦门', '青岛'];
const styles = ['技术陪', '娱乐陪'];

function formRecord({ id, title, units, skills, regions, positions }: Game) {
  const list = (entries: object[]) => (id === GAME_WITH_TEXT_LISTS ? JSON.stringify(entries) : entries);
  const options = (labels: string[]) => list(['请选择', ...labels].map((label, index) => ({ id: index, label })));
  const picker = (name: string, labels: string[]) => ({
    [`${name}_is`]: labels.length > 0 ? 1 : 0,
    [`${name}_list`]: options(labels),
  });
  return {
    id,
    title,
    city_list: options(cities),
    ...picker('jineng', skills.filter(Boolean)),
    ...picker('daqu', regions),
    ...picker('weizhi', positions),
    ...picker('leixing', styles),
    money_list: list(units.map((body) => ({ body, zhi: '' }))),
  };
}

export function certificationCalls({ signedIn }: Calls, { companions }: World) {
  function open(gameId: unknown, me: Person) {
    if (!me.settings.is_renzheng) throw new Refusal('请先完成实名认证');
    const game = games.find(({ id }) => id === whole(gameId));
    if (!game) throw new Refusal('游戏不存在');
    return { game, earlier: companions.ownedBy(me).find((companion) => companion.game === game.id) };
  }

  signedIn.post('/api/games/game_auth', ({ game_id }, me) => {
    const { game, earlier } = open(game_id, me);
    return {
      class: formRecord(game),
      game: earlier ? { ...applicationRecord(earlier), status: earlier.status, body: earlier.refusal } : null,
    };
  });

  signedIn.post('/api/games/add_new', (asked, me) => {
    const { game, earlier } = open(asked.game_id, me);
    if (earlier && earlier.status !== REFUSED) throw new Refusal('你已提交过该游戏的认证');
    const application = readApplication(asked, game);
    if (earlier) companions.sendForReview(earlier, { ...application, album: earlier.album });
    else companions.apply(me, game.id, application);
  });
}
