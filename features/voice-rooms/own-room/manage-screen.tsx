import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import type { OnShow } from '@/core/deeds';
import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { getVoiceRoomManage, submitVoiceRoomRevision } from '../api';
import type { OwnVoiceRoom, VoiceRoomManagement } from '../replies';
import {
  CoverTile,
  ErrorLine,
  FORM_COLORS,
  Field,
  FormCard,
  FormPage,
  Note,
  SubmitButton,
  TextFields,
} from './form-pieces';
import { type Revisions, getReview } from './review';
import { uploadCover, useRoomForm, warn } from './use-room-form';

const LOAD_FAILED = '房间资料加载失败';
const PLACEHOLDERS = { name: '请输入房间名称', notice: '请输入房间公告' };

export function VoiceRoomManageScreen() {
  const [load, loader] = useLoader<VoiceRoomManagement>();
  const loadRoom = useCallback(() => void loader.load('first', () => getVoiceRoomManage(), { drop: 'now' }), [loader]);
  useEffect(loadRoom, [loadRoom]);
  // Who had no room may be back from applying for one. A form is never reloaded: that would take what was typed.
  useFocusEffect(
    useCallback(() => {
      const now = loader.get();
      if (now.is === 'ready' && !now.data.room) loadRoom();
    }, [loader, loadRoom]),
  );
  return (
    <FormPage title="我的房间">
      <Body
        load={load}
        onRetry={loadRoom}
        onShow={{ get: loader.get, readAgain: () => loader.load('quiet', () => getVoiceRoomManage()) }}
      />
    </FormPage>
  );
}

type BodyProps = { load: Load<VoiceRoomManagement>; onRetry: () => void; onShow: OnShow };

function Body({ load, onRetry, onShow }: BodyProps) {
  switch (load.is) {
    case 'loading':
      return <PageState kit={Dark} is="loading" text="正在加载房间资料" />;
    case 'failed': {
      const reason = errorText(load.error, LOAD_FAILED);
      const hint = reason === LOAD_FAILED ? undefined : reason;
      return (
        <PageState kit={Dark} is="failed" text={LOAD_FAILED} hint={hint} actionLabel="重试" onActionPress={onRetry} />
      );
    }
    case 'ready':
      return load.data.room ? (
        <RevisionForm room={load.data.room} revisions={load.data} onShow={onShow} />
      ) : (
        <PageState
          kit={Dark}
          is="empty"
          icon="mic-outline"
          text="还没有语聊房"
          actionLabel="创建语聊房"
          onActionPress={() => openRoute('/voice/create')}
        />
      );
  }
}

type RevisionFormProps = { room: OwnVoiceRoom; revisions: Revisions; onShow: OnShow };

function RevisionForm({ room, revisions, onShow }: RevisionFormProps) {
  const pending = revisions.pendingRevision;
  const { status, tips, isEditable } = getReview(room, revisions);
  const form = useRoomForm(onShow, {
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
    <FormCard>
      <View style={styles.statusRow}>
        <Text style={styles.heading}>房间资料</Text>
        <Text style={[styles.status, room.open && styles.live]}>{status}</Text>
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
      <Field label="房间封面">
        <CoverTile
          source={cover?.uri || pending?.image || room.image}
          icon="camera-outline"
          label={isEditable ? '点击更换封面' : '关播后可修改'}
          disabled={!isEditable || isPicking || isSubmitting}
          onPress={form.pickCover}
        />
      </Field>
      <Note text="房间类别和背景暂不支持修改" />
      <ErrorLine text={form.error} />
      <SubmitButton label="提交审核" isBusy={isSubmitting} disabled={!isEditable} onPress={submitRevision} />
    </FormCard>
  );
}

const styles = StyleSheet.create({
  statusRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  heading: { color: FORM_COLORS.text, fontSize: 16, lineHeight: 22, fontWeight: '900' },
  status: {
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: 'rgba(126, 89, 255, 0.22)',
    color: FORM_COLORS.accent,
    fontSize: 12,
    lineHeight: 24,
    fontWeight: '700',
  },
  live: { backgroundColor: 'rgba(240, 100, 127, 0.18)', color: FORM_COLORS.alert },
  tips: { gap: 4, padding: 10, borderRadius: 10, backgroundColor: 'rgba(255, 190, 92, 0.1)' },
  tip: { color: '#FFD08A', fontSize: 12, lineHeight: 18 },
});
