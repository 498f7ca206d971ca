import { isObject } from '@/core/api/envelope';
import { type Unread, asNumber, asRecord, asText } from '@/core/api/readers';
import type { PickedFile } from '@/core/platform/pick-picture';

import { type ServiceMoneyEntry, hasPrice, matchPrices, parseListValue } from '../price-entries';

export const UNCHOSEN = '请选择';

export const GameCertificationStatus = { none: -1, underReview: 0, passed: 1, refused: 3 } as const;

/** Each picker with the fields of a game's configuration that hold its options and say whether it is asked for. */
const PICKERS = [
  { name: 'city', label: '所在城市', list: 'city_list', flag: null },
  { name: 'jineng', label: '技能等级', list: 'jineng_list', flag: 'jineng_is' },
  { name: 'daqu', label: '接单大区', list: 'daqu_list', flag: 'daqu_is' },
  { name: 'weizhi', label: '擅长位置', list: 'weizhi_list', flag: 'weizhi_is' },
  { name: 'leixing', label: '陪玩类型', list: 'leixing_list', flag: 'leixing_is' },
] as const;
type PickerRow = (typeof PICKERS)[number];
type PickerName = PickerRow['name'];

/** A game's form, as the service sends it. */
type GameCertificationClass = Unread<PickerRow['list'] | NonNullable<PickerRow['flag']> | 'money_list'>;

/** The user's earlier application, as the service sends it; `body` is the reason of a refusal. */
type GameCertificationApplication = Unread<
  PickerName | 'status' | 'body' | 'dec' | 'bg_img' | 'voc' | 'vocsen' | 'money_list'
>;

export type Picker = { name: PickerName; label: string; options: string[] };

export type GameCertificationForm = Record<PickerName, string> & {
  dec: string;
  /** The screenshot that the service has, and one that was picked since. */
  bgImg: string;
  picked: PickedFile | null;
  moneyList: ServiceMoneyEntry[];
  voiceUrl: string;
  /** Empty until `voiceUrl` lies on the service. */
  voiceUploadedUrl: string;
  voiceSeconds: number;
};

export const NO_VOICE = { voiceUrl: '', voiceUploadedUrl: '', voiceSeconds: 0 };

const getOptionLabel = (option: unknown) =>
  isObject(option) ? asText(option.label) || asText(option.name) : asText(option);

/** Lists begin with their prompt, by its text or by the id 0. */
function getOptionList(list: unknown): string[] {
  return parseListValue(list)
    .filter((option) => !isObject(option) || Number(option.id) !== 0)
    .map(getOptionLabel)
    .filter((label) => label && label !== UNCHOSEN);
}

/** The city is always asked for; the others where the game's flag is set, as it is by the text "0" too. */
const readPickers = (configuration: GameCertificationClass): Picker[] =>
  PICKERS.filter(({ flag }) => !flag || configuration[flag]).map(({ name, label, list }) => ({
    name,
    label,
    options: getOptionList(configuration[list]),
  }));

/** A status that is null or empty counts as 0: under review. */
function normalizeStatus({ status }: GameCertificationApplication): number {
  return Number.isNaN(Number(status)) ? GameCertificationStatus.none : Number(status);
}

/** A game without units keeps those of the earlier prices. */
function cloneMoneyList(configuration: GameCertificationClass, earlier: GameCertificationApplication) {
  const units = parseListValue(configuration.money_list);
  const prices = matchPrices(units.length > 0 ? units : earlier.money_list, earlier.money_list);
  return prices.map((row) => ({ ...row, zhi: asText(row.zhi) }));
}

function buildInitialForm(
  configuration: GameCertificationClass,
  earlier: GameCertificationApplication,
): GameCertificationForm {
  const chosen = (name: PickerName) => asText(earlier[name]) || UNCHOSEN;
  return {
    city: chosen('city'),
    jineng: chosen('jineng'),
    daqu: chosen('daqu'),
    weizhi: chosen('weizhi'),
    leixing: chosen('leixing'),
    dec: asText(earlier.dec),
    bgImg: asText(earlier.bg_img),
    picked: null,
    moneyList: cloneMoneyList(configuration, earlier),
    voiceUrl: asText(earlier.voc),
    voiceUploadedUrl: asText(earlier.voc),
    voiceSeconds: asNumber(earlier.vocsen),
  };
}

/** A game's form, and what became of the user's earlier application for it. */
export function readCertificationAuth(reply: unknown) {
  const configuration = asRecord(asRecord(reply)?.class);
  const earlier = asRecord(asRecord(reply)?.game) ?? {};
  return {
    isConfigured: !!configuration,
    status: configuration ? normalizeStatus(earlier) : GameCertificationStatus.none,
    refusal: asText(earlier.body),
    pickers: readPickers(configuration ?? {}),
    form: buildInitialForm(configuration ?? {}, earlier),
  };
}
export type GameCertificationAuth = ReturnType<typeof readCertificationAuth>;

/** What is missing first; "" where nothing is. */
export function validateForm(form: GameCertificationForm, pickers: Picker[]): string {
  const lacks = (name: PickerName) => form[name] === UNCHOSEN && pickers.some((picker) => picker.name === name);
  const unpriced = form.moneyList.find((row) => !hasPrice(row));
  if (lacks('city')) return '请选择城市';
  if (lacks('jineng')) return '请选择技能等级';
  if (!form.bgImg && !form.picked) return '请上传技能截图';
  if (!form.dec.trim()) return '请输入技能介绍';
  if (lacks('daqu')) return '请选择接单大区';
  if (lacks('weizhi')) return '请选择擅长位置';
  if (lacks('leixing')) return '请选择陪玩类型';
  if (unpriced) return unpriced.body ? `${unpriced.body}的价格不能为空` : '价格不能为空';
  return form.voiceUrl ? '' : '请上传语音介绍';
}
