import Ionicons from '@expo/vector-icons/Ionicons';
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { goBack } from '@/shell/go-back';
import type { IoniconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { DIALOG_DANGER } from '../kit/action-dialog';
import { texts } from '../texts';
import { GREEN, Portrait, ReviewChip } from './pieces';
import { type MyGuildMembership, GuildStatus, type GuildTeam, isApprovedGuildMember } from './records';

export const JoinedGuildPanel = ({ guild }: { guild: MyGuildMembership }) => (
  <Dark.Card>
    <View style={styles.row}>
      <Portrait source={guild.image} of="people" />
      <Text numberOfLines={1} style={[texts.name, styles.wide]}>
        {guild.title}
      </Text>
      <ReviewChip isApproved={isApprovedGuildMember(guild)} />
    </View>
    <Text style={[texts.support, styles.second]}>公会资料</Text>
    <GuildInfoRow icon="ribbon-outline" label="会长" value={guild.nickname} />
    <GuildInfoRow icon="id-card-outline" label="公会 ID" value={guild.team_id} />
    <GuildInfoRow icon="document-text-outline" label="公会介绍" value={guild.dec} />
  </Dark.Card>
);

type GuildInfoRowProps = { icon: IoniconName; label: string; value: string };

const GuildInfoRow = ({ icon, label, value }: GuildInfoRowProps) => (
  <View style={styles.info}>
    <Ionicons name={icon} size={18} color={Dark.skin.onSoft} />
    <Text style={[texts.label, styles.infoLabel]}>{label}</Text>
    <Text style={[texts.body, styles.wide]}>{value}</Text>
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
  <Dark.Card title="申请公会">
    <Dark.Field
      placeholder="请填写公会名称"
      value={value.title}
      onChangeText={(title) => onChange({ ...value, title })}
    />
    <Dark.Field
      multiline
      maxLength={500}
      placeholder="请输入公会介绍"
      value={value.dec}
      onChangeText={(dec) => onChange({ ...value, dec })}
    />
    <Dark.Button label="提交申请" busy={isBusy} onPress={onSubmit} />
  </Dark.Card>
);

export const OwnGuildPanel = ({ team }: { team: GuildTeam }) => (
  <Dark.Card title="公会信息">
    <Text style={texts.label}>公会名称：{team.title}</Text>
    <Text style={texts.label}>公会 ID：{team.id}</Text>
    <Text style={texts.label}>公会介绍：{team.dec}</Text>
    <Text style={texts.label}>公会费率：{team.feilv}%</Text>
    <View style={styles.row}>
      <CountTile label="已审陪陪" count={team.reguser} params={{ id: team.id, type: '1' }} />
      <CountTile label="未审核陪陪" count={team.reguserwei} params={{ id: team.id, type: '2' }} />
    </View>
  </Dark.Card>
);

type CountTileProps = { label: string; count: string; params: { id: string; type: string } };

const CountTile = ({ label, count, params }: CountTileProps) => (
  <Press
    accessibilityLabel={`查看${label}`}
    style={styles.tile}
    onPress={() => openRoute({ pathname: '/home/guild-members', params })}
  >
    <Text style={styles.count}>{count}</Text>
    <Text style={texts.label}>{label}</Text>
  </Press>
);

export const canRestart = ({ status }: GuildTeam) =>
  status === GuildStatus.underReview || status === GuildStatus.rejected;

type StatusPanelProps = { team: GuildTeam; isBusy: boolean; onRestart: () => void };

export function StatusPanel({ team, isBusy, onRestart }: StatusPanelProps) {
  const words: Record<string, string[]> = {
    [GuildStatus.underReview]: ['你的公会申请正在审核中'],
    [GuildStatus.rejected]: ['你的公会被拒绝', `原因：${team.liyou}`],
    [GuildStatus.frozen]: ['你的公会被冻结', '联系管理员咨询'],
  };
  const [title, detail] = words[String(team.status)] ?? [];
  const isUnderReview = team.status === GuildStatus.underReview;
  if (!title) return null;
  return (
    <Dark.Card style={styles.status}>
      <Ionicons
        name={isUnderReview ? 'checkmark-circle' : 'alert-circle'}
        size={52}
        color={isUnderReview ? GREEN : DIALOG_DANGER}
      />
      <Text style={texts.name}>{title}</Text>
      {!!detail && <Text style={[texts.label, styles.detail]}>{detail}</Text>}
      {canRestart(team) && (
        <View style={styles.row}>
          {isUnderReview && <Dark.Button look="soft" label="返回" onPress={() => goBack(router, '/me')} />}
          <Dark.Button label="重新申请" busy={isBusy} onPress={onRestart} />
        </View>
      )}
    </Dark.Card>
  );
}

const { line, soft, text } = Dark.skin;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  wide: { flex: 1 },
  second: { paddingTop: 12, borderTopWidth: 1, borderColor: line },
  info: { flexDirection: 'row', gap: 8 },
  infoLabel: { width: 64 },
  tile: { flex: 1, alignItems: 'center', gap: 2, padding: 14, borderRadius: 14, backgroundColor: soft },
  count: { color: text, fontSize: 24, lineHeight: 30, fontWeight: '900' },
  detail: { textAlign: 'center' },
  status: { alignItems: 'center', paddingVertical: 32 },
});
