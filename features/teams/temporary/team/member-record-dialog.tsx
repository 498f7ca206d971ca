import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { errorText } from '@/core/errors';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { getTournamentMemberGameRecord } from '@/features/teams/temporary-api';
import { type TournamentGameRecord, type TournamentTeamMember, readGameRecord } from '@/features/tournaments/records';
import { Dark } from '@/ui/kits';
import { ImagePreviewModal } from '@/ui/media/image-preview';
import { Picture } from '@/ui/media/picture';
import { AppDialog } from '@/ui/overlay/dialog';
import type { Opening } from '@/ui/overlay/use-opening';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { InlineState } from '../kit/inline-state';

type MemberRecordDialogProps = Opening<TournamentTeamMember> & { musicId: string };

export function MemberRecordDialog({ subject: { member_id }, musicId, visible, onClose }: MemberRecordDialogProps) {
  const [load, loader] = useLoader<TournamentGameRecord>();
  const [previewed, setPreviewed] = useState('');
  useEffect(() => {
    void loader.load('first', async (signal) =>
      member_id ? getTournamentMemberGameRecord({ member_id, music_id: musicId }, { signal }) : readGameRecord(null),
    );
  }, [member_id, musicId, loader]);

  const isLoading = load.is === 'loading';
  return (
    <>
      <AppDialog
        visible={visible}
        title="成员战绩"
        icon="file-chart-outline"
        actions={[{ label: '关闭', variant: 'primary', disabled: isLoading, onPress: onClose }]}
        onRequestClose={() => isLoading || onClose()}
      >
        {isLoading && <InlineState isLoading text="战绩加载中" />}
        {load.is === 'failed' && <InlineState hasFailed text={errorText(load.error, '成员战绩资料加载失败')} />}
        {load.is === 'ready' && <GameRecord record={load.data} onPreview={setPreviewed} />}
      </AppDialog>
      <ImagePreviewModal imageUrl={visible ? previewed : ''} onClose={() => setPreviewed('')} />
    </>
  );
}

type GameRecordProps = { record: TournamentGameRecord; onPreview: (url: string) => void };

function GameRecord({ record: { record_images: images, record_text: text }, onPreview }: GameRecordProps) {
  if (images.length === 0 && !text) return <InlineState icon="file-document-outline" text="暂无战绩资料" />;
  const keys = keysOf(images, (url) => url);
  return (
    <View style={styles.record}>
      {images.length > 0 && (
        <>
          <Text style={styles.heading}>战绩图片</Text>
          <View style={styles.grid}>
            {images.map((url, index) => (
              <Press key={keys[index]} accessibilityLabel="查看战绩图片大图" onPress={() => onPreview(url)}>
                <Picture
                  source={url}
                  standIn={<MaterialCommunityIcons name="image-outline" size={24} color={Dark.skin.muted} />}
                  style={styles.thumbnail}
                />
              </Press>
            ))}
          </View>
        </>
      )}
      {!!text && (
        <>
          <Text style={styles.heading}>战绩说明</Text>
          <Text style={styles.text}>{text}</Text>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  record: { alignSelf: 'stretch', gap: 8 },
  heading: { ...TEXT.small, marginTop: 10, color: Dark.skin.onSoft, fontWeight: '700' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  thumbnail: { width: 76, height: 76, borderRadius: 10, backgroundColor: Dark.skin.inset },
  text: { ...TEXT.body, color: Dark.skin.text },
});
