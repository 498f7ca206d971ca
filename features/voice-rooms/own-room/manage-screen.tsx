import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';

import { createDeeds } from '@/core/deeds';
import { errorText } from '@/core/errors';
import type { Load, Loader } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { toastEnd } from '@/ui/page/use-deeds';
import { useReading } from '@/ui/page/use-reading';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { getVoiceRoomManage, submitVoiceRoomRevision } from '../api';
import type { OwnVoiceRoom, VoiceRoomManagement } from '../replies';
import { CoverTile, Form, FormPage, Note, TextFields } from './form-pieces';
import { getReview } from './review';
import { type Submissions, uploadCover, useRoomForm, warn } from './use-room-form';

const submissions: Submissions = createDeeds(toastEnd);

const LOAD_FAILED = '房间资料加载失败';
const PLACEHOLDERS = { name: '请输入房间名称', notice: '请输入房间公告' };

export function VoiceRoomManageScreen() {
  const [load, loader] = useLoader<VoiceRoomManagement>();
  const loadRoom = useCallback(() => void loader.load('first', () => getVoiceRoomManage(), { drop: 'now' }), [loader]);
  // Who had no room may be back from applying for one, even while that is read. A form is never reloaded: that would
  // take what was typed.
  useReading(
    useCallback(() => {
      const now = loader.get();
      if (now.is !== 'ready' || !now.data.room) loadRoom();
    }, [loader, loadRoom]),
  );
  return (
    <FormPage title="我的房间">
      <Body load={load} loader={loader} onRetry={loadRoom} />
    </FormPage>
  );
}

type BodyProps = { load: Load<VoiceRoomManagement>; loader: Loader<VoiceRoomManagement>; onRetry: () => void };

function Body({ load, loader, onRetry }: BodyProps) {
  switch (load.is) {
    case 'loading':
      return <PageState kit={Form} is="loading" text="正在加载房间资料" />;
    case 'failed': {
      const reason = errorText(load.error, LOAD_FAILED);
      const hint = reason === LOAD_FAILED ? undefined : reason;
      return (
        <PageState kit={Form} is="failed" text={LOAD_FAILED} hint={hint} actionLabel="重试" onActionPress={onRetry} />
      );
    }
    case 'ready':
      return load.data.room ? (
        <RevisionForm room={load.data.room} management={load.data} loader={loader} />
      ) : (
        <PageState
          kit={Form}
          is="empty"
          icon="mic-outline"
          text="还没有语聊房"
          actionLabel="创建语聊房"
          onActionPress={() => openRoute('/voice/create')}
        />
      );
  }
}

type RevisionFormProps = {
  room: OwnVoiceRoom;
  management: VoiceRoomManagement;
  loader: Loader<VoiceRoomManagement>;
};

function RevisionForm({ room, management, loader }: RevisionFormProps) {
  const pending = management.pendingRevision;
  const { status, tips, isEditable } = getReview(room, management);
  const readAgain = () => loader.load('quiet', () => getVoiceRoomManage());
  const form = useRoomForm(submissions, { get: loader.get, readAgain }, ({ pendingRevision }) => pendingRevision, {
    name: pending?.title || room.title,
    notice: pending?.title_sub || room.title_sub,
  });
  const { cover, texts, isPicking, isSubmitting } = form;

  function submitRevision() {
    if (form.missingText) return warn(form.missingText);
    void form.submit({
      prepare: async () => (cover ? uploadCover(cover, '请选择房间封面') : room.image_key || room.image),
      send: (image) => submitVoiceRoomRevision({ roomId: room.id, ...texts, image }),
      done: () => '资料已提交，等待审核',
      failed: '资料提交失败',
    });
  }

  return (
    <Form.Card>
      <View style={styles.head}>
        <View style={styles.heading}>
          <Form.Heading text="房间资料" />
        </View>
        <Form.Tag text={status} tone={room.open ? 'danger' : 'soft'} />
      </View>
      {tips.length > 0 && (
        <View style={styles.tips}>
          {tips.map((tip) => (
            <Text key={tip} style={styles.tip}>
              {tip}
            </Text>
          ))}
        </View>
      )}
      <TextFields form={form} placeholders={PLACEHOLDERS} isLocked={!isEditable} />
      <Form.Field label="房间封面">
        <CoverTile
          source={cover?.uri || pending?.image || room.image}
          icon="camera-outline"
          label={isEditable ? '点击更换封面' : '关播后可修改'}
          disabled={!isEditable || isPicking || isSubmitting}
          onPress={form.pickCover}
        />
      </Form.Field>
      <Note text="房间类别和背景暂不支持修改" />
      <Form.ErrorLine text={form.failure} />
      <Form.Button label="提交审核" busy={isSubmitting && '提交中'} disabled={!isEditable} onPress={submitRevision} />
    </Form.Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  heading: { flex: 1 },
  tips: { gap: 4, padding: 10, borderRadius: 10, backgroundColor: 'rgba(255, 190, 92, 0.1)' },
  tip: { ...TEXT.note, color: '#FFD08A' },
});
