import { useEffect, useState } from 'react';

import { createDeeds } from '@/core/deeds';
import { failureText } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { toastEnd } from '@/ui/page/use-deeds';

import { createVoiceRoom, getVoiceRoomCreateOptions } from '../api';
import type { VoiceRoomCreateOptions, VoiceRoomOption } from '../replies';
import { BackgroundChoice, TypeChoice } from './choices';
import { CoverTile, Form, FormPage, Note, TextFields } from './form-pieces';
import { type Submissions, uploadCover, useRoomForm, warn } from './use-room-form';

const applications: Submissions = createDeeds(toastEnd);

const NO_OPTIONS: VoiceRoomCreateOptions = { roomTypes: [], backgrounds: [] };
const PLACEHOLDERS = { name: '给语音房起个响亮的名称吧', notice: '简单写写房间的公告（300字以内）' };
const NO_COVER = '请上传房间封面';

/** The application for a room of one's own. */
export function CreateVoiceRoomScreen() {
  const [load, loader] = useLoader<VoiceRoomCreateOptions>();
  useEffect(() => void loader.load('first', () => getVoiceRoomCreateOptions()), [loader]);
  const { roomTypes, backgrounds } = load.is === 'ready' ? load.data : NO_OPTIONS;
  const isLoading = load.is === 'loading';

  const form = useRoomForm(applications, null, ({ room }) => room);
  const { cover, isPicking, isSubmitting } = form;
  const [type = roomTypes[0], setType] = useState<VoiceRoomOption>();
  const [background = backgrounds[0], setBackground] = useState<VoiceRoomOption>();

  function submit() {
    if (!type?.id) return warn('请选择房间类别');
    if (form.missingText) return warn(form.missingText);
    if (!background?.id) return warn('请选择房间背景');
    if (!cover) return warn(NO_COVER);
    const application = { roomTypeId: type.id, backgroundId: background.id, ...form.texts };
    void form.submit({
      prepare: () => uploadCover(cover, NO_COVER),
      send: (image) => createVoiceRoom({ ...application, image }),
      done: () => '申请成功，等待审核',
      failed: '房间申请失败',
    });
  }

  return (
    <FormPage title="创建语音房" subtitle="申请开播，开启你的专属语音派对">
      <Form.Card>
        <Form.Field isRequired label="房间类别">
          <TypeChoice options={roomTypes} selected={type} isLoading={isLoading} onSelect={setType} />
        </Form.Field>
        <TextFields isRequired form={form} placeholders={PLACEHOLDERS} />
      </Form.Card>
      <Form.Card>
        <Form.Field isRequired label="房间封面">
          <CoverTile
            source={cover?.uri}
            icon="plus"
            label={isPicking ? '读取中' : cover ? '更换封面' : '上传封面'}
            isBusy={isPicking}
            disabled={isPicking || isSubmitting}
            onPress={form.pickCover}
          />
        </Form.Field>
      </Form.Card>
      <Form.Card>
        <Form.Field isRequired label="房间背景">
          <BackgroundChoice
            options={backgrounds}
            selected={background}
            isLoading={isLoading}
            onSelect={setBackground}
          />
        </Form.Field>
      </Form.Card>
      <Form.ErrorLine text={form.failure || failureText(load, '创建选项加载失败')} />
      <Form.Button
        label="立即创建"
        icon="pencil-outline"
        busy={isSubmitting && '提交中'}
        disabled={isLoading}
        onPress={submit}
      />
      <Note text="创建后需经平台审核，通过后即可开播" />
    </FormPage>
  );
}
