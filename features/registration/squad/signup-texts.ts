// The texts of the squad signup page that depend on its state. Of several that apply, the first counts.
import { hasDiscount } from '../fees';
import type { SquadRegistration } from '../squad-records';
import { type SignupView, type SquadCategory, type SquadConfirmation, isEditable } from './signup-state';

/** Where the fee is per member, the team size is only a minimum. */
export const sizeTextOf = ({ team_size }: { team_size: number }, perPerson: boolean) =>
  `${perPerson ? '至少' : ''}${team_size}`;

/**
 * A size of 3 gives "3v3"; a missing category and a size of 0 both fall back to the general text.
 */
export const modeTextOf = (category: SquadCategory | null) =>
  category?.team_size ? `${category.team_size}v${category.team_size}` : '团体赛';

export function subtitleOf(category: SquadCategory, perPerson: boolean): string {
  const size = category.team_size ? `${sizeTextOf(category, perPerson)}人组队` : '团体赛';
  // Filtering drops a missing music name, so no separator is left hanging after the size.
  return [size, category.game?.music_name].filter(Boolean).join(' · ');
}

export function feeTextOf({ feeKnown, signupCopy, selectedCategory, perPersonPricing }: SignupView): string {
  // This has to come first: the fee may be null or absent here, and the template below would print
  // that as text.
  if (!feeKnown) return '费用待确认';
  return signupCopy.free ? '免费' : `${selectedCategory?.signup_fee_diamonds} 钻石 / ${perPersonPricing ? '人' : '队'}`;
}

/**
 * The order matters. A pending request freezes even a draft, and submitted or approved squads
 * aren't editable either, so they need their own texts before the general refusal.
 */
export function rosterHintOf(view: SignupView, squad: SquadRegistration, isReady: boolean): string {
  if (view.pendingFor(squad)) return '报名结果确认中，暂不可修改名单';
  if (squad.status === 'submitted') return '报名审核中，请等待审核结果';
  if (squad.status === 'approved') return '报名已通过，参赛名单已确认';
  if (!isEditable(squad)) return '当前参赛名单不可修改';
  return isReady ? view.signupCopy.roster : `需从战队成员中选择${sizeTextOf(squad, view.perPersonPricing)}名参赛选手`;
}

export type MainAction = { label: string; hint: string; enabled?: boolean };

/** Null where the page has no bar. Pressed, it submits the active squad, or else creates the next. */
export function mainActionOf(view: SignupView): MainAction | null {
  const { activeSquad, nextSquadNo, signupCopy, busy } = view;
  if (!view.teamContext || view.loading || view.errorText || view.signupLocked || view.projectCancelled) return null;
  if (!view.captain) return { label: '仅战队队长可发起报名', hint: '请联系战队队长完成报名' };
  if (!activeSquad) {
    // With no active squad, 0 means that entered squads hold every number up to `maxSquads`. If 1
    // and 3 are taken out of three, the next is 2.
    if (!nextSquadNo) return { label: '已完成全部小队报名', hint: '该项目已完成最多三队报名' };
    return { label: `建立第${nextSquadNo}队`, hint: '完成当前队伍后可继续报名', enabled: view.signupOpen && !busy };
  }
  if (!view.rosterReady) {
    const size = sizeTextOf(activeSquad, view.perPersonPricing);
    return { label: `请先选择${size}名成员`, hint: `需选择${size}名成员` };
  }
  if (!view.entry.agreementChecked) return { label: '请先同意报名规则', hint: '需同意赛事报名规则与用户协议' };
  const paid = activeSquad.status === 'rejected' ? '重新报名并查看费用' : '确认名单并查看费用';
  // `canEditSquad` also refuses while signup is closed or a stored request is pending, so the
  // label can stand on a disabled button.
  return {
    label: signupCopy.free ? '确认免费报名' : paid,
    hint: signupCopy.hint,
    enabled: view.canEditSquad(activeSquad) && !busy,
  };
}

export function paymentParagraphOf({ quote, existing }: SquadConfirmation, balanceShort: boolean): string {
  // Resuming passes the stored request as the quote too, so this is settled before any balance or
  // fee is read from it.
  if (existing) return '原请求结果尚未确定，将使用原确认参数继续查询或提交；服务器已处理时不会再次扣款。';
  if (quote.fee_diamonds > 0) {
    const next = balanceShort ? '余额不足，请充值后重新查询报价。' : '只有点击确认后才会提交报名。';
    return `本账户余额：${quote.balance_diamonds} 钻石。${next}`;
  }
  // Nothing is left to pay here, and the discount decides whether a voucher is mentioned.
  return hasDiscount(quote)
    ? '只有点击确认后才会提交报名并使用抵用券，本次实付 0 钻石。'
    : '只有点击确认后才会提交报名，本次免费。';
}

export function retryParagraphOf({ quote, retry, previousRefunded }: SquadConfirmation): string {
  // A resumed request carries no `retry`, so it gets no paragraph, and neither does a free one.
  if (!retry || quote.fee_diamonds === 0) return '';
  const before = previousRefunded ? '上一轮报名费已退还。' : '这是重新提交的报名。';
  return `${before}本次重新报名需支付 ${quote.fee_diamonds} 钻石。`;
}
