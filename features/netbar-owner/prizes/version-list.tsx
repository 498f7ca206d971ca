import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { netbarLotteryStyles } from '@/features/home-netbar/lottery-styles';
import { PanelButton } from '@/features/home-netbar/panel-button';
import { Pill, type PillTone } from '@/features/home-netbar/pill';
import { Text } from '@/ui/text';

import { OwnerCard } from '../panel';
import type { Desk } from './desk';
import { Question, prizeStyles } from './pieces';
import type { NetbarPrizeVersion } from './pool';

const STATUSES = new Map<string, { text: string; tone: PillTone }>([
  ['draft', { text: '草稿', tone: 'grey' }],
  ['pending', { text: '审核中', tone: 'amber' }],
  ['active', { text: '已生效', tone: 'green' }],
  ['rejected', { text: '已驳回', tone: 'red' }],
  ['archived', { text: '历史版本', tone: 'grey' }],
]);

type Controls = { desk: Desk; isLocked: boolean; onEdit: (version: NetbarPrizeVersion) => void };

/** The question stands under its version: at the end of the list it would be out of sight. */
export function VersionList({ desk, versions, isLocked, onEdit }: Controls & { versions: NetbarPrizeVersion[] }) {
  const chosen = useStore(desk.chosen);
  return versions.map((version, index) => (
    <Fragment key={index}>
      <VersionCard desk={desk} version={version} isLocked={isLocked} onEdit={onEdit} />
      {chosen?.id === version.id && (
        <Question
          title={`确认提交版本 ${chosen.id} 审核？`}
          note="待审核期间原生效版本继续使用。奖品概率、内容与使用条件将在通过后整体切换。"
          action="确认提交审核"
          isLocked={isLocked}
          onConfirm={desk.submit}
          onCancel={() => desk.chosen.set(null)}
        />
      )}
    </Fragment>
  ));
}

function VersionCard({ desk, version, isLocked, onEdit }: Controls & { version: NetbarPrizeVersion }) {
  const { id, status, prizes, reject_reason } = version;
  const isDraft = status === 'draft';
  return (
    <OwnerCard style={prizeStyles.row}>
      <View style={[prizeStyles.grow, styles.lines]}>
        <View style={prizeStyles.row}>
          <Text style={netbarLotteryStyles.label}>{`版本 ${id}`}</Text>
          <Pill {...(STATUSES.get(status) ?? { text: status })} />
        </View>
        <Text numberOfLines={1} style={netbarLotteryStyles.note}>
          {prizes.map(({ name }) => name).join('、')}
        </Text>
        {!!reject_reason && (
          <Text numberOfLines={1} style={netbarLotteryStyles.error}>
            {reject_reason}
          </Text>
        )}
      </View>
      {isDraft && <PanelButton label="提交审核" disabled={isLocked} onPress={() => desk.chosen.set(version)} />}
      {(isDraft || status === 'rejected') && (
        <PanelButton look="link" label="编辑" disabled={isLocked} onPress={() => onEdit(version)} />
      )}
    </OwnerCard>
  );
}

const styles = StyleSheet.create({
  lines: { gap: 4 },
});
