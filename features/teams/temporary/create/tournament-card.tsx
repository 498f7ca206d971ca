import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { ReadablePress } from '@/features/teams/readable-press';
import { resolveMediaSource } from '@/features/tournaments/media';
import type { TournamentBootstrap, TournamentInfo } from '@/features/tournaments/records';
import { Dark } from '@/ui/kits';
import { ImagePreviewModal } from '@/ui/media/image-preview';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { formatTimeRange } from './rules';

export function TournamentCard({ load }: { load: Load<TournamentBootstrap> }) {
  const [previewed, setPreviewed] = useState('');
  const source = resolveMediaSource(load.is === 'ready' ? load.data.info.pic : '');
  // The app's own banner has no address, and is not worth a closer look.
  const address = typeof source === 'string' ? source : '';
  return (
    <>
      <ReadablePress
        accessibilityLabel="查看赛事大图"
        disabled={!address}
        style={styles.card}
        onPress={() => setPreviewed(address)}
      >
        <Image
          accessibilityLabel=""
          source={source}
          contentFit="cover"
          transition={160}
          style={StyleSheet.absoluteFill}
        />
        <LinearGradient colors={['rgba(5, 10, 24, 0.05)', 'rgba(5, 10, 24, 0.92)']} style={styles.shade}>
          {load.is === 'loading' && <Text style={styles.state}>赛事详情加载中</Text>}
          {load.is === 'failed' && (
            <Text accessibilityRole="alert" style={styles.state}>
              {errorText(load.error, '赛事详情加载失败')}
            </Text>
          )}
          {load.is === 'ready' && <Texts info={load.data.info} />}
        </LinearGradient>
      </ReadablePress>
      <ImagePreviewModal imageUrl={previewed} onClose={() => setPreviewed('')} />
    </>
  );
}

function Texts({ info: { name, brief, start_date, end_date } }: { info: TournamentInfo }) {
  const time = formatTimeRange(start_date, end_date);
  return (
    <>
      {!!name && (
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
      )}
      {!!brief && (
        <Text numberOfLines={1} style={styles.line}>
          赛事简介：{brief}
        </Text>
      )}
      {!!time && (
        <View style={styles.time}>
          <Dark.Tag text="比赛时间" />
          <Text style={styles.line}>{time}</Text>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: { height: 180, overflow: 'hidden', borderRadius: 16, backgroundColor: Dark.skin.card },
  shade: { flex: 1, justifyContent: 'flex-end', gap: 4, padding: 14 },
  state: { ...TEXT.label, color: Dark.skin.text, fontWeight: '700' },
  name: { color: '#FFFFFF', fontSize: 19, lineHeight: 26, fontWeight: '900' },
  line: { ...TEXT.small, color: Dark.skin.text },
  time: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
