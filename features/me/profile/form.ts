import { type Fields, asId, asNumber, asRecord, asRecords, asText } from '@/core/api/readers';
import { dateText } from '@/core/time';

export type MineEditForm = ReturnType<typeof readForm>;

const readMineData = (data: Fields) => asRecord(data.userinfo) ?? data;

export function readForm(profile?: Fields | null) {
  const data = profile ?? {};
  const user = readMineData(data);
  return {
    /** What is seen, while `truehead` is what gets saved. */
    avatar: asText(user.avatar),
    truehead: asText(user.truehead) || asText(user.avatar),
    /** 1 male, 2 female. */
    sex: asNumber(user.sex) || 1,
    nickname: asText(user.nickname),
    /** Empty while unset. */
    birthday: asId(user.shengri),
    height: asText(user.shengao),
    weight: asText(user.tizhong),
    job: asText(user.zhiye),
    city: asText(user.city),
    signature: asText(user.dec),
    // Not shown, but a save without them would wipe them.
    tags: asRecords(data.biaoqian)
      .filter(({ checked }) => checked)
      .map(({ name }) => asText(name))
      .join('@'),
    bgImg: asText(user.bg_img),
    voc: asText(user.voc),
    vocsen: asNumber(user.vocsen),
  };
}

export const toSaveBody = (form: MineEditForm) => ({
  shengri: form.birthday.trim() || 0,
  tizhong: form.weight.trim(),
  zhiye: form.job.trim(),
  shengao: form.height.trim(),
  city: form.city.trim(),
  voc: form.voc,
  vovnew: '',
  vocsen: form.vocsen,
  nickname: form.nickname.trim(),
  dec: form.signature.trim(),
  sex: form.sex,
  avatar: form.truehead || form.avatar,
  tags: form.tags,
  bg_img: form.bgImg,
});

export const formatDate = (date: Date) => dateText(date, '-');

/** The day that the picker opens on. */
export function parseBirthday(birthday: string): Date {
  const [year, month, day] = birthday.split('-').map(Number);
  return year && month && day ? new Date(year, month - 1, day) : new Date(2000, 0, 1);
}
