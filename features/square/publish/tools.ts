import { toNumber } from '../readings';
import type { SquarePollOption, SquarePublishRequest } from '../records';

export type PublishToolKind = 'price' | 'web' | 'link' | 'cloud' | 'poll' | 'redPacket';

/** All as it was typed. */
export type PublishToolDraft = {
  priceValue: string;
  webbody: string;
  linkbody: string;
  cloudbody: string;
  cloudbodypass: string;
  talvobody: string;
  talvolist: SquarePollOption[];
  hongbaobody: string;
  hongbaonum: string;
};

/** The price has no switch: it is on while it holds anything. */
export type PublishTools = PublishToolDraft & Record<`${Exclude<PublishToolKind, 'price'>}Enabled`, boolean>;

const OFF = {
  price: { priceValue: '' },
  web: { webEnabled: false, webbody: '' },
  link: { linkEnabled: false, linkbody: '' },
  cloud: { cloudEnabled: false, cloudbody: '', cloudbodypass: '' },
  poll: { pollEnabled: false, talvobody: '', talvolist: [] },
  redPacket: { redPacketEnabled: false, hongbaobody: '', hongbaonum: '' },
};

export const NO_TOOLS: PublishTools = {
  ...OFF.price,
  ...OFF.web,
  ...OFF.link,
  ...OFF.cloud,
  ...OFF.poll,
  ...OFF.redPacket,
};
export const NEW_POLL_OPTION: SquarePollOption = { body: '', zhi: 0 };

const TITLES: Record<PublishToolKind, string> = {
  price: '设置阅读金额',
  web: '网页地址',
  link: '超链接',
  cloud: '网盘',
  poll: '投票 Talvo',
  redPacket: '红包',
};

export const getPublishToolTitle = (kind: PublishToolKind | null) => (kind ? TITLES[kind] : '发布设置');

export const isBlank = (text: string) => text.trim() === '';

export const switchOff = (kind: PublishToolKind, tools: PublishTools): PublishTools => ({ ...tools, ...OFF[kind] });

export const switchOn = (kind: PublishToolKind, tools: PublishTools): PublishTools =>
  kind === 'price' ? tools : { ...tools, [`${kind}Enabled`]: true };

export function isPublishToolDraftEmpty(kind: PublishToolKind, draft: PublishToolDraft): boolean {
  const texts = {
    price: [draft.priceValue],
    web: [draft.webbody],
    link: [draft.linkbody],
    cloud: [draft.cloudbody, draft.cloudbodypass],
    poll: [draft.talvobody, ...draft.talvolist.map(({ body }) => body)],
    redPacket: [draft.hongbaobody, draft.hongbaonum],
  };
  return texts[kind].every(isBlank);
}

export const isToolSet = (kind: PublishToolKind, tools: PublishTools) =>
  (kind === 'price' || tools[`${kind}Enabled`]) && !isPublishToolDraftEmpty(kind, tools);

function checkPoll({ talvobody, talvolist }: PublishToolDraft) {
  if (isBlank(talvobody)) return '请填写投票标题';
  if (talvolist.length === 0) return '请至少添加一个投票选项';
  const blank = talvolist.findIndex(({ body }) => isBlank(body));
  return blank < 0 ? '' : `第${blank + 1}个投票选项为空`;
}

/** A balance that is not known refuses nothing: the service has the last word. */
function checkRedPacket({ hongbaobody, hongbaonum }: PublishToolDraft, balance: unknown) {
  const [amount, count] = [toNumber(hongbaobody), toNumber(hongbaonum)];
  if (!amount || !count) return '请填写红包金额和数量';
  if (amount < 1) return '红包金额最低1';
  if (amount > toNumber(balance)) return '你的余额不足发放红包';
  return amount / count < 1 ? '人均不低于1' : '';
}

/** What keeps a tool from being switched on; "" for nothing. */
export function validatePublishToolDraft(kind: PublishToolKind, draft: PublishToolDraft, balance: unknown): string {
  if (kind === 'web' && isBlank(draft.webbody)) return '请填写网页地址';
  if (kind === 'link' && isBlank(draft.linkbody)) return '请填写超链接地址';
  if (kind === 'cloud' && isBlank(draft.cloudbody)) return '请填写网盘地址';
  if (kind === 'poll') return checkPoll(draft);
  return kind === 'redPacket' ? checkRedPacket(draft, balance) : '';
}

/** Once more before sending: the balance may have fallen since. */
export function recheckTools(tools: PublishTools, balance: unknown): string {
  if (tools.webEnabled && isBlank(tools.webbody)) return '请填写网页地址或删除';
  if (tools.linkEnabled && isBlank(tools.linkbody)) return '请填写超连接地址或删除';
  if (tools.cloudEnabled && isBlank(tools.cloudbody)) return '请填写网盘地址或删除';
  return (tools.pollEnabled && checkPoll(tools)) || (tools.redPacketEnabled ? checkRedPacket(tools, balance) : '');
}

export function normalizePublishHttpUrl(value: string): string {
  const address = value.trim();
  return address === '' || /^http/i.test(address) ? address : `http://${address}`;
}

export function toolFieldsOf(tools: PublishTools) {
  const { cloudbody, cloudbodypass, talvobody, talvolist, hongbaobody, hongbaonum } = tools;
  return {
    price: tools.priceValue,
    ...(tools.webEnabled && { webbody: normalizePublishHttpUrl(tools.webbody) }),
    ...(tools.linkEnabled && { linkbody: normalizePublishHttpUrl(tools.linkbody) }),
    ...(tools.cloudEnabled && { cloudbody, cloudbodypass }),
    ...(tools.pollEnabled && { talvobody, talvolist }),
    ...(tools.redPacketEnabled && { hongbaobody, hongbaonum }),
  } satisfies Partial<SquarePublishRequest>;
}
