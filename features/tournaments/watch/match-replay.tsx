import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { type ReactNode, useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Light } from '@/ui/kits';
import { InlineVideo } from '@/ui/media/inline-video';
import { openWebPage } from '@/ui/open-web-page';
import { showAppToast } from '@/ui/overlay/toast';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { ScheduleReplay } from '../records';
import { getScheduleReplaySources } from '../schedule';
import { isHls } from './match';

const { skin, Button } = Light;

async function openExternalReplay(url: string) {
  try {
    await openWebPage(url);
  } catch {
    showAppToast({ message: '外部回放打开失败，请稍后重试', type: 'error' });
  }
}

export function MatchReplay({ replay }: { replay: ScheduleReplay }) {
  const { videoUrl, externalUrl } = getScheduleReplaySources(replay);
  if (videoUrl) {
    return (
      <View style={styles.card}>
        <Player url={videoUrl} replay={replay} />
        {externalUrl !== '' && <ExternalButton url={externalUrl} />}
      </View>
    );
  }
  if (externalUrl) {
    return (
      <Box icon="open-in-new" title="本场回放由第三方平台提供">
        <ExternalButton url={externalUrl} />
      </Box>
    );
  }
  return <Box icon="video-outline" title="比赛回放待上传" hint="上传后可在此观看本场比赛" />;
}

function Player({ url, replay }: { url: string; replay: ScheduleReplay }) {
  const [state, setState] = useState<'closed' | 'open' | 'failed'>('closed');
  const fail = useCallback(() => setState('failed'), []);

  if (state === 'closed') return <Poster cover={replay.cover} onPress={() => setState('open')} />;
  if (state === 'failed') {
    return (
      <Box icon="alert-circle-outline" title="回放暂时无法播放">
        <Button look="soft" label="重新加载" style={styles.button} onPress={() => setState('open')} />
      </Box>
    );
  }
  return (
    <View style={styles.frame}>
      <InlineVideo source={url} isHls={isHls(url, replay)} contentFit="contain" onError={fail} />
    </View>
  );
}

function Poster({ cover, onPress }: { cover: string; onPress: () => void }) {
  return (
    <Press accessibilityLabel="观看本场比赛回放" style={styles.frame} onPress={onPress}>
      {!!cover && (
        <Image accessibilityLabel="" source={cover} contentFit="cover" transition={120} style={styles.cover} />
      )}
      <View style={styles.play}>
        <MaterialCommunityIcons name="play" size={32} color={skin.onSoft} />
      </View>
      <Text style={styles.watch}>观看比赛回放</Text>
    </Press>
  );
}

type BoxProps = {
  icon: MaterialIconName;
  title: string;
  hint?: string;
  children?: ReactNode;
};

/** Stands where the player would be. */
function Box({ icon, title, hint, children }: BoxProps) {
  return (
    <View style={[styles.frame, styles.box]}>
      <MaterialCommunityIcons name={icon} size={34} color={skin.onSoft} />
      <Text style={styles.title}>{title}</Text>
      {hint && <Text style={styles.hint}>{hint}</Text>}
      {children}
    </View>
  );
}

const ExternalButton = ({ url }: { url: string }) => (
  <Button
    look="soft"
    label="打开外部回放"
    icon="open-in-new"
    style={styles.button}
    onPress={() => void openExternalReplay(url)}
  />
);

const styles = StyleSheet.create({
  card: { gap: 10 },
  frame: {
    width: '100%',
    aspectRatio: 16 / 9,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: '#0B1026',
  },
  cover: { ...StyleSheet.absoluteFill, opacity: 0.3 },
  play: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 30,
    backgroundColor: '#FFFFFF',
  },
  watch: { ...TEXT.label, color: '#FFFFFF', fontWeight: '700' },
  box: { gap: 6, backgroundColor: skin.soft },
  title: { ...TEXT.label, color: skin.text, fontWeight: '700' },
  hint: { ...TEXT.small, color: skin.muted },
  // White, since it stands on what is as pale as itself.
  button: { alignSelf: 'center', marginTop: 6, backgroundColor: skin.card },
});
