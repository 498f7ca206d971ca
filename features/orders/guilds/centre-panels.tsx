import Ionicons from '@expo/vector-icons/Ionicons';
import { router } from 'expo-router';
import { Pressable, StyleSheet, View } from 'react-native';

import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import { goBack } from '@/shell/go-back';
import { AppTextInput } from '@/ui/controls/text-input';
import type { IoniconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';

import { DIALOG_DANGER } from '../action-dialog';
import { shared } from '../styles';
import { GREEN, Portrait, ReviewChip, guildStyles } from './pieces';
import { type MyGuildMembership, GuildStatus, type GuildTeam, isApprovedGuildMember } from './records';

export const JoinedGuildPanel = ({ guild }: { guild: MyGuildMembership }) => (
  <View style={shared.card}>
    <View style={guildStyles.row}>
      <Portrait source={guild.image} of="people" />
      <Text numberOfLines={1} style={[shared.strong, shared.wide]}>
        {guild.title}
      </Text>
      <ReviewChip isApproved={isApprovedGuildMember(guild)} />
    </View>
    <Text style={[shared.support, shared.divided]}>公会资料</Text>
    <GuildInfoRow icon="ribbon-outline" label="会长" value={guild.nickname} />
    <GuildInfoRow icon="id-card-outline" label="公会 ID" value={guild.team_id} />
    <GuildInfoRow icon="document-text-outline" label="公会介绍" value={guild.dec} />
  </View>
);

type GuildInfoRowProps = { icon: IoniconName; label: string; value: string };

const GuildInfoRow = ({ icon, label, value }: GuildInfoRowProps) => (
  <View style={styles.info}>
    <Ionicons name={icon} size={18} color={COLORS.accent} />
    <Text style={[shared.label, styles.infoLabel]}>{label}</Text>
    <Text style={[shared.body, shared.wide]}>{value}</Text>
  </View>
);

export type GuildApplication = { title: string; dec: string };

type ApplicationFormProps = {
  value: GuildApplication;
  isBusy: boolean;
  onChange: (value: GuildApplication) => void;
  onSubmit: () => void;
};

export const ApplicationForm = ({ value, isBusy, onChange, onSubmit }: ApplicationFormProps) => (
  <View style={shared.card}>
    <Text accessibilityRole="header" style={shared.strong}>
      申请公会
    </Text>
    <AppTextInput
      placeholder="请填写公会名称"
      placeholderTextColor={COLORS.muted}
      value={value.title}
      style={[shared.box, shared.body]}
      onChangeText={(title) => onChange({ ...value, title })}
    />
    <AppTextInput
      multiline
      maxLength={500}
      placeholder="请输入公会介绍"
      placeholderTextColor={COLORS.muted}
      value={value.dec}
      style={[shared.box, shared.body, styles.lines]}
      onChangeText={(dec) => onChange({ ...value, dec })}
    />
    <Dark.Button label="提交申请" busy={isBusy} onPress={onSubmit} />
  </View>
);

export const OwnGuildPanel = ({ team }: { team: GuildTeam }) => (
  <View style={shared.card}>
    <Text accessibilityRole="header" style={shared.strong}>
      公会信息
    </Text>
    <Text style={shared.label}>公会名称：{team.title}</Text>
    <Text style={shared.label}>公会 ID：{team.id}</Text>
    <Text style={shared.label}>公会介绍：{team.dec}</Text>
    <Text style={shared.label}>公会费率：{team.feilv}%</Text>
    <View style={shared.row}>
      <CountTile label="已审陪陪" count={team.reguser} params={{ id: team.id, type: '1' }} />
      <CountTile label="未审核陪陪" count={team.reguserwei} params={{ id: team.id, type: '2' }} />
    </View>
  </View>
);

type CountTileProps = { label: string; count: string; params: { id: string; type: string } };

const CountTile = ({ label, count, params }: CountTileProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={`查看${label}`}
    style={styles.tile}
    onPress={() => openRoute({ pathname: '/home/guild-members', params })}
  >
    <Text style={styles.count}>{count}</Text>
    <Text style={shared.label}>{label}</Text>
  </Pressable>
);

export const canRestart = ({ status }: GuildTeam) =>
  status === GuildStatus.underReview || status === GuildStatus.rejected;

type StatusPanelProps = { team: GuildTeam; isBusy: boolean; onRestart: () => void };

export function StatusPanel({ team, isBusy, onRestart }: StatusPanelProps) {
  const texts: Record<string, string[]> = {
    [GuildStatus.underReview]: ['你的公会申请正在审核中'],
    [GuildStatus.rejected]: ['你的公会被拒绝', `原因：${team.liyou}`],
    [GuildStatus.frozen]: ['你的公会被冻结', '联系管理员咨询'],
  };
  const [title, detail] = texts[String(team.status)] ?? [];
  const isUnderReview = team.status === GuildStatus.underReview;
  if (!title) return null;
  return (
    <View style={[shared.card, styles.status]}>
      <Ionicons
        name={isUnderReview ? 'checkmark-circle' : 'alert-circle'}
        size={52}
        color={isUnderReview ? GREEN : DIALOG_DANGER}
      />
      <Text style={shared.strong}>{title}</Text>
      {!!detail && <Text style={[shared.label, styles.detail]}>{detail}</Text>}
      {canRestart(team) && (
        <View style={shared.row}>
          {isUnderReview && <Dark.Button look="soft" label="返回" onPress={() => goBack(router, '/me')} />}
          <Dark.Button label="重新申请" busy={isBusy} onPress={onRestart} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  info: { flexDirection: 'row', gap: 8 },
  infoLabel: { width: 64 },
  lines: { height: 132, textAlignVertical: 'top' },
  tile: { flex: 1, alignItems: 'center', gap: 2, padding: 14, borderRadius: 14, backgroundColor: COLORS.accentWash },
  count: { color: COLORS.text, fontSize: 24, lineHeight: 30, fontWeight: '900' },
  detail: { textAlign: 'center' },
  status: { alignItems: 'center', paddingVertical: 32 },
});
