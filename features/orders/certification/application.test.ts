import { accountSessionGuard } from '@/core/account/guard';
import { type SessionRecord, readSession } from '@/core/account/session';
import { uploadUserImage } from '@/core/api/upload';

import { submitGameCertification, uploadGameCertificationVoice } from '../api';
import { type GameCertificationForm, NO_VOICE, readCertificationAuth, validateForm } from './application';
import { sendApplication } from './send-application';

jest.mock('../api');
jest.mock('@/core/api/upload');
jest.mock('@/core/account/session');

const configuration = {
  city_list: '[{"id":0,"label":"不限"},{"name":"武汉"},"请选择",7]',
  daqu_is: '0',
  daqu_list: '微信区, QQ区',
  weizhi_is: 0,
  money_list: ['局'],
};
const { pickers, form: blank } = readCertificationAuth({ class: configuration });
const filled: GameCertificationForm = {
  ...blank,
  city: '武汉',
  daqu: 'QQ区',
  dec: ' 好 ',
  picked: { kind: 'image', uri: 'file:shot', name: '', type: '' },
  moneyList: [{ body: '局', zhi: '0' }],
  voiceUrl: 'file:voice',
};

it('offers the pickers that the game asks for, without their prompts', () => {
  expect(pickers.map(({ name, options }) => [name, ...options])).toEqual([
    ['city', '武汉', '7'],
    ['daqu', '微信区', 'QQ区'],
  ]);
});

it.each([
  [{ status: null }, 0],
  [{ status: '3' }, 3],
  [{}, -1],
  [null, -1],
])('an application %j has the status %i', (game, status) => {
  expect(readCertificationAuth({ class: configuration, game }).status).toBe(status);
});

it.each([
  [{}, ''],
  [{ picked: null, daqu: '请选择' }, '请上传技能截图'],
  [{ daqu: '请选择', voiceUrl: '' }, '请选择接单大区'],
  [{ moneyList: [{ body: '局', zhi: '.' }] }, '局的价格不能为空'],
])('of %j it says %p', (change, text) => {
  expect(validateForm({ ...filled, ...change }, pickers)).toBe(text);
});

describe('sending', () => {
  let form = filled;
  async function send() {
    const { prepare, send } = sendApplication('2', form, {
      onStep: () => {},
      update: (change) => (form = change(form)),
    });
    await send(await prepare());
  }

  beforeEach(() => {
    jest.resetAllMocks();
    jest.spyOn(console, 'log').mockImplementation();
    form = filled;
    accountSessionGuard.allowAccountSessionAccess();
    jest.mocked(readSession).mockResolvedValue({ loginToken: 'token' } as SessionRecord);
    jest.mocked(uploadUserImage).mockResolvedValue('/shot');
    jest.mocked(uploadGameCertificationVoice).mockResolvedValue('/voice');
  });

  it('uploads no file twice, and keeps what was typed meanwhile', async () => {
    jest.mocked(uploadGameCertificationVoice).mockRejectedValueOnce(new Error('lost'));
    const first = send();
    form = { ...form, dec: '更好' };
    await expect(first).rejects.toThrow('lost');
    await send();
    expect(uploadUserImage).toHaveBeenCalledTimes(1);
    expect(submitGameCertification).toHaveBeenCalledWith(
      expect.objectContaining({ dec: '更好', bgImg: '/shot', voc: '/voice', jineng: '' }),
    );
  });

  it('brings a voice back that was cleared while it was on its way', async () => {
    form = { ...filled, voiceSeconds: 9 };
    const sending = send();
    form = { ...form, ...NO_VOICE };
    await sending;
    expect(form).toMatchObject({ voiceUrl: '/voice', voiceUploadedUrl: '/voice', voiceSeconds: 9 });
  });

  it('sends nothing without a session', async () => {
    jest.mocked(readSession).mockResolvedValue(null);
    await expect(send()).rejects.toThrow('请先登录');
    expect(uploadGameCertificationVoice).not.toHaveBeenCalled();
    expect(submitGameCertification).not.toHaveBeenCalled();
  });
});
