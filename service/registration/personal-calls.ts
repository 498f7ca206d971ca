import { type Asked, Refusal, text, whole } from '../frame/calls.ts';
import { talvoNumber } from '../people/people.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { billRecord, versionOf } from './bills.ts';
import { createRequests } from './desk.ts';
import { type Payment, type Signup, isEntered, newSignup, paymentRecord } from './registrations.ts';

const PERSONAL = '/api/v4/tournament/personal-registration';

/** All but `unknown` tell the client that the request is over for good. */
const codes = { invalid: 33001, closed: 33002, changed: 33003, unknown: 33004, tooPoor: 33005, conflict: 33007 };

const statuses = ['submitted', 'approved', 'rejected', 'withdrawn'];
const statusTexts = ['报名待审核', '报名审核通过', '报名已驳回', '报名已撤回'];

const receiptRecord = (payment: Payment) => ({
  ...paymentRecord(payment),
  refunded_at: payment.refund?.at ?? 0,
  refund_reason: payment.refund?.reason,
  participation_mode: payment.mode,
});

export function personalCalls({ signedIn }: Calls, { registrations: desk }: World) {
  const requests = createRequests<Signup>();

  function signupRecord(signup: Signup, shown = signup.payments.at(-1)) {
    const { player, payments, project, tournament } = signup;
    const status = statuses.indexOf(desk.statusOf(signup));
    return {
      signup_id: signup.id,
      status,
      status_text: statusTexts[status],
      comp_id: tournament.id,
      category_id: project.id,
      category_name: project.name,
      competition_name: tournament.name,
      participant: { user_id: player.id, nickname: player.nickname, talvo_id: talvoNumber(player) },
      participation_mode: signup.mode,
      submitted_at: signup.submittedAt,
      audit_time: status ? signup.reviewAt : 0,
      audit_remark: signup.remark,
      signup_round: payments.length,
      current_payment_id: payments.at(-1)?.id ?? 0,
      payment: shown ? receiptRecord(shown) : null,
      payments: payments.map(receiptRecord),
    };
  }

  function termsOf({ category_id, participation_mode: mode }: Asked, me: Person) {
    const place = desk.placeOf(whole(category_id), 'solo');
    if (!place) throw new Refusal('个人赛项目不存在', codes.invalid);
    if (mode !== 'online' && mode !== 'offline') throw new Refusal('请选择参赛方式', codes.invalid);
    const latest = desk.signups().find(({ player, project }) => player === me && project === place.project);
    const isOffered = place.project.place === 'both' || place.project.place === mode;
    const obstacle =
      latest && isEntered(latest)
        ? '你已报名该项目，请勿重复报名'
        : desk.obstacle(place) || (isOffered ? '' : '该项目不支持所选参赛方式');
    const bill = desk.billFor(place, [me]);
    return { place, mode, latest, obstacle, bill, version: versionOf(bill, mode) } as const;
  }

  function findSignup({ signup_id }: Asked, me: Person) {
    const signup = desk.signups().find(({ id, player }) => id === whole(signup_id) && player === me);
    if (!signup) throw new Refusal('报名记录不存在');
    return signup;
  }

  signedIn.get(`${PERSONAL}/quote`, (asked, me) => {
    const { place, mode, latest, obstacle, bill, version } = termsOf(asked, me);
    const { project, tournament } = place;
    return {
      category: { category_id: project.id, comp_id: tournament.id, signup_lock_status: Number(project.isLocked) },
      participation_mode: mode,
      quote_version: version,
      can_submit: !obstacle,
      reason: obstacle,
      latest_registration: latest ? signupRecord(latest) : null,
      amount_diamonds: bill.amount,
      balance_diamonds: me.money,
      ...billRecord(bill),
    };
  });

  signedIn.post(`${PERSONAL}/submit`, (asked, me) => {
    const requestId = text(asked.request_id);
    if (!requestId) throw new Refusal('缺少报名请求编号', codes.invalid);
    const receipt = requests.settle(me, requestId, () => {
      const { place, mode, latest, obstacle, bill, version } = termsOf(asked, me);
      if (obstacle) throw new Refusal(obstacle, codes.closed);
      if (asked.quote_version !== version || asked.amount_diamonds !== bill.amount) {
        throw new Refusal('报名费用已变化，请重新确认', codes.changed);
      }
      const registration = latest ?? newSignup(desk.nextId(), place, me, mode);
      const payment = desk.pay(registration, { payer: me, bill, mode }, codes.tooPoor);
      registration.mode = mode;
      return { registration, payment };
    });
    if (receipt.registration.project.id !== whole(asked.category_id)) {
      throw new Refusal('该请求编号已用于其他报名', codes.conflict);
    }
    return signupRecord(receipt.registration, receipt.payment);
  });

  signedIn.get(`${PERSONAL}/result`, ({ request_id }, me) => {
    const receipt = requests.receiptOf(me, text(request_id));
    if (!receipt) throw new Refusal('暂未查到该报名请求', codes.unknown);
    return signupRecord(receipt.registration, receipt.payment);
  });

  signedIn.get(`${PERSONAL}/detail`, (asked, me) => signupRecord(findSignup(asked, me)));

  signedIn.post(`${PERSONAL}/withdraw`, (asked, me) => {
    const signup = findSignup(asked, me);
    const payment = signup.payments.find(({ id }) => id === whole(asked.payment_id));
    if (!payment) throw new Refusal('报名付款记录不存在');
    // A late copy names a payment that is refunded, and leaves a newer registration alone.
    if (!payment.refund) {
      if (desk.statusOf(signup) !== 'submitted') throw new Refusal('报名已审核，不能撤回');
      if (signup.project.isLocked) throw new Refusal('报名名单已锁定，不能撤回');
      desk.withdraw(signup, payment);
    }
    return signupRecord(signup, payment);
  });
}
