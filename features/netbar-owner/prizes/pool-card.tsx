import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { netbarLotteryStyles } from '@/features/home-netbar/lottery-styles';
import { PanelButton } from '@/features/home-netbar/panel-button';
import { Pill } from '@/features/home-netbar/pill';
import { Text } from '@/ui/text';

import { OwnerCard } from '../panel';
import type { Desk } from './desk';
import { Heading, IconPlate, prizeStyles } from './pieces';
import { type NetbarPrizeState, type NetbarPrizeVersion, activeVersionOf, percentText } from './pool';
import { PoolEditor } from './pool-editor';
import { StockList } from './stock-list';
import { VersionList } from './version-list';

/** The pool from its state down to the stock of each prize. A stopped venue sees only the counts. */
export function PoolCard({ desk, showTop }: { desk: Desk; showTop: () => void }) {
  const load = useStore(desk.loader);
  const error = useStore(desk.operations.errorLine);
  const isLocked = useStore(desk.operations.isLocked);
  const isEditing = useStore(desk.isEditing);

  // The editor, and then the draft that it saved, stand at the top: far from the buttons that lead to them.
  const onEditorGone = useEffectEvent(showTop);
  useEffect(() => (isEditing ? () => onEditorGone() : undefined), [isEditing]);

  function edit(version: NetbarPrizeVersion) {
    showTop();
    desk.edit(version);
  }

  const state = load.is === 'ready' ? load.data : null;
  const prizes = (state && activeVersionOf(state)?.prizes) ?? null;
  const stock = prizes?.reduce((sum, prize) => sum + prize.stock, 0) ?? 0;
  const isOpen = state && !state.management_limited;

  return (
    <>
      <OwnerCard>
        <Heading
          title="奖品管理"
          note={`${prizes?.length ?? 0} 个奖品 · ${stock} 件库存`}
          refreshLabel="刷新奖品配置"
          disabled={isLocked}
          onRefresh={desk.refresh}
        />
        {!state && !error && <Text style={netbarLotteryStyles.note}>正在读取奖池配置…</Text>}
        {isOpen && <PoolStatus desk={desk} state={state} isLocked={isLocked} isEditing={isEditing} />}
      </OwnerCard>
      {isOpen && (
        <>
          {isEditing && <PoolEditor desk={desk} isLocked={isLocked} />}
          <VersionList desk={desk} versions={state.versions} isLocked={isLocked} onEdit={edit} />
          <StockList stock={desk.stock} prizes={prizes} isLocked={isLocked} />
        </>
      )}
    </>
  );
}

type PoolStatusProps = { desk: Desk; state: NetbarPrizeState; isLocked: boolean; isEditing: boolean };

function PoolStatus({ desk, state, isLocked, isEditing }: PoolStatusProps) {
  const [showsRules, setShowsRules] = useState(false);
  const { paused } = state.pool;
  const { thanks_default_basis_points: usual, thanks_max_basis_points: most } = state.rules;
  const active = activeVersionOf(state);

  return (
    <>
      <View style={prizeStyles.row}>
        <View style={[prizeStyles.grow, styles.badges]}>
          {active ? <Pill tone="violet" text={`版本 ${active.id} · 已生效`} /> : <Pill text="未配置奖池" />}
          {active && (paused ? <Pill tone="amber" text="已暂停" /> : <Pill tone="green" text="抽奖中" />)}
        </View>
        <PanelButton look="link" label={showsRules ? '收起规则' : '规则'} onPress={() => setShowsRules(!showsRules)} />
      </View>
      {showsRules && (
        <Text style={netbarLotteryStyles.note}>
          {`谢谢参与：平台默认${percentText(usual)} · 上限${percentText(most)}`}
        </Text>
      )}
      {active && (
        <View style={prizeStyles.row}>
          <PanelButton
            label={paused ? '恢复抽奖' : '暂停抽奖'}
            disabled={isLocked}
            style={prizeStyles.grow}
            onPress={() => desk.setPaused(!paused)}
          />
          {!isEditing && (
            <PanelButton
              look="main"
              label="编辑奖池"
              disabled={isLocked}
              style={prizeStyles.grow}
              onPress={() => desk.edit(active)}
            />
          )}
        </View>
      )}
      {!active && !isEditing && (
        <View style={prizeStyles.empty}>
          <IconPlate icon="gift-outline" />
          <Text style={netbarLotteryStyles.label}>还没有生效奖池</Text>
          <PanelButton look="main" label="新增奖池" disabled={isLocked} onPress={desk.edit} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
