import { type Asked, Refusal, text, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import { memberOf, roleIn } from '../teams/platform-teams.ts';
import { signupOf } from '../tournaments/tournaments.ts';
import type { Calls, World } from '../world.ts';
import { billRecord, pricingMode, versionOf } from './bills.ts';
import { createRequests } from './desk.ts';
import {
  type Payment,
  type Place,
  type Squad,
  canWithdraw,
  includes,
  isEntered,
  newSquad,
  paymentRecord,
  squadName,
} from './registrations.ts';

export const SQUAD = '/api/v4/platform-team/squad';
const MOST_SQUADS = 3;

/** Each of them tells the client that a submit is over for good. */
const codes = {
  tooPoor: 32013,
  changed: 32014,
  entered: 32015,
  unavailable: 32016,
  notFound: 32017,
  conflict: 32018,
  forbidden: 32020,
};

const unavailable = (why: string) => new Refusal(why, codes.unavailable);

const receiptRecord = (squad: Squad, payment: Payment) => ({
  ...paymentRecord(payment),
  squad_id: squad.id,
  payer_user_id: payment.payer.id,
  refund_pending: false,
});

export function squadCalls({ signedIn }: Calls, { clock, platformTeams, registrations: desk }: World) {
  const requests = createRequests<Squad>();

  const squadsIn = (place: Place) => desk.squads().filter(({ project }) => project === place.project);
  const byId = ({ squad_id }: Asked) => desk.squads().find(({ id }) => id === whole(squad_id));

  function squadRecord(squad: Squad) {
    const payment = squad.payments.at(-1);
    return {
      id: squad.id,
      squad_no: squad.no,
      squad_name: squadName(squad),
      team_size: squad.project.teamSize,
      status: desk.statusOf(squad),
      qualification_status: squad.disqualifiedFor ? 'cancelled' : 'normal',
      qualification_reason: squad.disqualifiedFor,
      review_reason: squad.remark,
      can_withdraw: canWithdraw(squad),
      contact_user_id: squad.contact,
      members: squad.players.map(({ id, nickname, avatar }) => ({ user_id: id, nickname, avatar })),
      payment: payment ? receiptRecord(squad, payment) : null,
    };
  }

  function findPlace({ category_id }: Asked) {
    const place = desk.placeOf(whole(category_id), 'squad');
    if (!place) throw unavailable('该项目不支持平台战队报名');
    return place;
  }

  function ensureCaptain(team: Squad['team'], me: Person) {
    if (roleIn(team, me) !== 'captain') throw new Refusal('只有队长可以管理参赛小队', codes.forbidden);
  }

  function ownSquad(asked: Asked, me: Person) {
    const squad = byId(asked);
    if (!squad) throw unavailable('参赛小队不存在');
    ensureCaptain(squad.team, me);
    return squad;
  }

  function ensureOpen(place: Place) {
    const obstacle = desk.obstacle(place);
    if (obstacle) throw unavailable(obstacle);
  }

  function editableSquad(asked: Asked, me: Person) {
    const squad = ownSquad(asked, me);
    if (isEntered(squad)) throw new Refusal('该小队已报名，请勿重复提交', codes.entered);
    ensureOpen(squad);
    return squad;
  }

  /** Asked again before each payment: people leave a team, or enter with another squad. */
  function freeMember(squad: Squad, userId: number) {
    const member = memberOf(squad.team, userId)?.who;
    if (!member) throw unavailable('名单中有成员已不在战队，请重新选择');
    if (squadsIn(squad).some((other) => isEntered(other) && includes(other, member))) {
      throw unavailable(`${member.nickname || '有成员'}已在其他小队报名`);
    }
    return member;
  }

  function termsOf(asked: Asked, me: Person) {
    const squad = editableSquad(asked, me);
    const { teamSize, feeIsPerPerson } = squad.project;
    const players = squad.players.map(({ id }) => freeMember(squad, id));
    if (players.length < teamSize) throw unavailable(`名单需要${feeIsPerPerson ? '至少' : ''} ${teamSize} 名成员`);
    const bill = desk.billFor(squad, players);
    return { squad, bill, version: versionOf(bill, squad.id, squad.contact, me.id) };
  }

  signedIn.get(`${SQUAD}/registration-list`, (asked, me) => {
    const place = findPlace(asked);
    const { project, tournament } = place;
    const team = platformTeams.teamOf(me);
    return {
      category: {
        id: project.id,
        name: project.name,
        team_size: project.teamSize,
        signup_status: signupOf(tournament.signup, clock.now()),
        signup_lock_status: Number(project.isLocked),
        signup_pricing_mode: pricingMode(project),
        fee_diamonds: project.fee,
        fee_frozen: 0,
        cancellation_status: project.isCancelled ? 'cancelled' : 'none',
      },
      team: team && {
        id: team.id,
        name: team.name,
        is_captain: roleIn(team, me) === 'captain',
        team_logo: team.logo,
        logo: team.logo,
        cover: team.cover,
        member_count: team.members.length,
      },
      list: squadsIn(place)
        .filter((squad) => squad.team === team)
        .map(squadRecord),
      max_squads: MOST_SQUADS,
    };
  });

  signedIn.post(`${SQUAD}/create`, (asked, me) => {
    const [place, team, no] = [findPlace(asked), platformTeams.teamOf(me), whole(asked.squad_no)];
    if (!team) throw new Refusal('请先创建或加入平台战队');
    ensureCaptain(team, me);
    if (!platformTeams.isPublic(team)) throw new Refusal('战队资料审核通过后才能报名');
    ensureOpen(place);
    if (no < 1 || no > MOST_SQUADS) throw new Refusal(`每个项目最多报名 ${MOST_SQUADS} 支小队`);
    const standing = squadsIn(place).find((squad) => squad.team === team && squad.no === no);
    if (!standing) desk.all.push(newSquad(desk.nextId(), place, team, no));
    else if (standing.status !== 'draft' || standing.players.length) throw new Refusal(`第${no}队已经建立`);
  });

  signedIn.post(`${SQUAD}/update-roster`, (asked, me) => {
    const squad = editableSquad(asked, me);
    const { teamSize, feeIsPerPerson } = squad.project;
    if (!Array.isArray(asked.member_user_ids)) throw new Refusal('请选择参赛成员');
    const ids = [...new Set(asked.member_user_ids.map((id) => whole(id)))];
    const contact = whole(asked.contact_user_id) || (ids[0] ?? 0);
    if (!feeIsPerPerson && ids.length > teamSize) throw new Refusal(`每支小队最多 ${teamSize} 名成员`);
    if (contact && !ids.includes(contact)) throw new Refusal('联系人必须是小队成员');
    Object.assign(squad, { players: ids.map((id) => freeMember(squad, id)), contact });
  });

  signedIn.post(`${SQUAD}/discard`, (asked, me) => {
    if (!byId(asked)) return;
    const squad = ownSquad(asked, me);
    if (squad.status !== 'draft' && squad.status !== 'rejected') throw new Refusal('只有草稿或被驳回的报名可以放弃');
    desk.discard(squad);
  });

  signedIn.get(`${SQUAD}/payment-quote`, (asked, me) => {
    const { squad, bill, version } = termsOf(asked, me);
    return {
      squad_id: squad.id,
      payer_user_id: me.id,
      category_id: squad.project.id,
      fee_diamonds: bill.amount,
      balance_diamonds: me.money,
      quote_version: version,
      ...billRecord(bill),
    };
  });

  signedIn.post(`${SQUAD}/submit-registration`, (asked, me) => {
    const requestId = text(asked.request_id);
    if (!requestId) throw new Refusal('缺少报名请求编号', codes.conflict);
    const { registration, payment } = requests.settle(me, requestId, () => {
      const { squad, bill, version } = termsOf(asked, me);
      if (asked.quote_version !== version || asked.expected_fee_diamonds !== bill.amount) {
        throw new Refusal('报名费用或名单已变化，请重新确认', codes.changed);
      }
      return { registration: squad, payment: desk.pay(squad, { payer: me, bill }, codes.tooPoor) };
    });
    if (registration.id !== whole(asked.squad_id)) throw new Refusal('该请求编号已用于其他报名', codes.conflict);
    return { status: desk.statusOf(registration), payment: receiptRecord(registration, payment) };
  });

  signedIn.get(`${SQUAD}/payment-result`, ({ request_id }, me) => {
    const receipt = requests.receiptOf(me, text(request_id));
    if (!receipt) throw new Refusal('未查到该报名付款', codes.notFound);
    const { registration, payment } = receipt;
    return { squad_status: desk.statusOf(registration), payment: receiptRecord(registration, payment) };
  });

  signedIn.post(`${SQUAD}/withdraw-registration`, (asked, me) => {
    const squad = ownSquad(asked, me);
    const payment = squad.payments.find(({ id }) => id === whole(asked.payment_id));
    if (!payment) throw unavailable('报名付款记录不存在');
    // A late copy names a payment that is refunded, and leaves a newer registration alone.
    if (!payment.refund) {
      if (!canWithdraw(squad)) throw unavailable('当前报名不能撤回');
      desk.withdraw(squad, payment);
    }
    return { payment: receiptRecord(squad, payment) };
  });
}
