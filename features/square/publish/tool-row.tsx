import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { useAppConfig } from '@/core/api/app-config';
import type { MaterialIconName } from '@/ui/icon-names';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { isOne } from '../readings';
import type { SquarePublishPermissions } from '../records';
import { Chevron, RemoveButton } from './controls';
import type { Draft } from './draft';
import { ACCENT, look, paling, skin } from './look';
import { PUBLISH_IMAGE_LIMIT } from './media/rules';
import { type PublishToolKind, type PublishTools, isBlank, isToolSet } from './tools';

type ToolRowProps = {
  draft: Draft;
  permissions: SquarePublishPermissions | null;
  disabled: boolean;
  isRecording: boolean;
  isProcessingVideo: boolean;
  onImages: () => void;
  onVoice: () => void;
  onRemoveClip: () => void;
  onVideo: () => void;
  onTool: (kind: PublishToolKind) => void;
};

/** What the draft holds keeps its button without the right to it: it would be sent, and a packet paid, unseen. */
export function ToolRow({ draft, permissions, disabled, isRecording, isProcessingVideo, ...presses }: ToolRowProps) {
  const { images, clip, video, tools } = draft;
  const offered: [isOffered: boolean | undefined, kind: PublishToolKind, label: string, icon: MaterialIconName][] = [
    [isOne(useAppConfig().is_goods_pay), 'price', '付费', 'cash'],
    [permissions?.is_add_web, 'web', '网页', 'web'],
    [permissions?.is_add_link, 'link', '链接', 'link-variant'],
    [permissions?.is_add_cloud, 'cloud', '网盘', 'cloud-outline'],
    [permissions?.is_add_talvo, 'poll', '投票', 'trophy-outline'],
    [permissions?.is_add_hongbao, 'redPacket', '红包', 'gift-outline'],
  ];

  return (
    <View style={styles.row}>
      <PublishToolButton
        icon="image-outline"
        label="图片"
        disabled={disabled || images.length >= PUBLISH_IMAGE_LIMIT}
        onPress={presses.onImages}
      />
      {(permissions?.is_add_voc || isRecording || clip !== null) && (
        <View>
          <PublishToolButton
            icon={isRecording ? 'stop-circle-outline' : 'microphone-outline'}
            label={isRecording ? '停止' : clip ? `${clip.seconds}s` : '语音'}
            disabled={disabled}
            isConfigured={clip !== null}
            isRecording={isRecording}
            onPress={presses.onVoice}
          />
          {clip && !isRecording && (
            <RemoveButton
              accessibilityLabel="删除录音"
              size={20}
              ground="#3A3470"
              disabled={disabled}
              style={styles.removeClip}
              onPress={presses.onRemoveClip}
            />
          )}
        </View>
      )}
      {permissions?.is_add_vod && (
        <PublishToolButton
          icon="video-outline"
          label="视频"
          disabled={disabled || isProcessingVideo}
          isConfigured={video !== null}
          onPress={presses.onVideo}
        />
      )}
      {offered.map(
        ([isOffered, kind, label, icon]) =>
          (isOffered || isToolSet(kind, tools)) && (
            <PublishToolButton
              key={kind}
              icon={icon}
              label={label}
              disabled={disabled}
              isConfigured={isToolSet(kind, tools)}
              onPress={() => presses.onTool(kind)}
            />
          ),
      )}
    </View>
  );
}

const STATES = paling(0.52);

type PublishToolButtonProps = {
  icon: MaterialIconName;
  label: string;
  disabled: boolean;
  isConfigured?: boolean;
  isRecording?: boolean;
  onPress: () => void;
};

function PublishToolButton({ icon, label, disabled, isConfigured, isRecording, onPress }: PublishToolButtonProps) {
  const color = disabled ? '#6F789E' : isRecording ? '#FFFFFF' : isConfigured ? skin.onSoft : '#DDE7FF';
  const frame = isRecording ? styles.recording : isConfigured && styles.configured;
  return (
    <Press
      accessibilityLabel={label}
      disabled={disabled}
      states={STATES}
      style={[look.card, styles.button, frame]}
      onPress={onPress}
    >
      <MaterialCommunityIcons name={icon} size={20} color={color} />
      <Text style={[styles.label, { color }]}>{label}</Text>
    </Press>
  );
}

type PollSummaryProps = { tools: PublishTools; disabled: boolean; onPress: () => void };

export function PollSummary({ tools: { pollEnabled, talvobody, talvolist }, ...button }: PollSummaryProps) {
  if (!pollEnabled || isBlank(talvobody)) return null;
  return (
    <Press accessibilityLabel="编辑投票 Talvo" {...button} style={[look.card, look.row, styles.poll]}>
      <MaterialCommunityIcons name="trophy-outline" size={22} color={skin.onSoft} />
      <View style={look.fill}>
        <Text style={look.note}>投票 Talvo</Text>
        <Text numberOfLines={1} style={look.title}>
          {talvobody}
        </Text>
      </View>
      <Text style={look.note}>{`已设置${talvolist.filter(({ body }) => !isBlank(body)).length}个选项`}</Text>
      <Chevron />
    </Press>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 7 },
  button: { width: 58, height: 50, alignItems: 'center', justifyContent: 'center', gap: 2, borderRadius: 10 },
  recording: { borderColor: '#F47A7E', backgroundColor: '#E5484D' },
  configured: { borderColor: ACCENT, backgroundColor: skin.soft },
  label: { ...TEXT.caption, fontWeight: '600' },
  removeClip: { top: -6, right: -6 },
  poll: { paddingVertical: 12, paddingHorizontal: 14 },
});
