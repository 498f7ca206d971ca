import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconButton, PanelHeading } from '@/features/home-netbar/panel-pieces';
import { Pill } from '@/features/home-netbar/pill';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { Home } from '@/ui/kits';
import { WayBack } from '@/ui/overlay/way-back';
import { Text } from '@/ui/text';

import { IconPlate } from './pieces';
import { type NetbarPrizeState, type NetbarPrizeVersion, activeVersionOf, percentText } from './pool';
import { PoolEditor } from './pool-editor';
import { StockList } from './stock-list';
import type { PoolDesk } from './use-pool';
import type { PoolEditing } from './use-pool-editing';
import { VersionList } from './version-list';

type PoolCardProps = { desk: PoolDesk; editing: PoolEditing; showTop: () => void };

/** The pool from its state down to the stock of each prize. A stopped venue sees only the counts. */
export function PoolCard({ desk, editing, showTop }: PoolCardProps) {
  const { load, isLocked } = desk;
  const { forms } = editing;
  const isEditing = forms !== null;

  // The editor, and then the draft that it saved, stand at the top: far from the buttons that lead to them.
  const onEditorGone = useEffectEvent(showTop);
  useEffect(() => (isEditing ? () => onEditorGone() : undefined), [isEditing]);

  function edit(version: NetbarPrizeVersion) {
    showTop();
    editing.edit(version);
  }

  const state = load.is === 'ready' ? load.data : null;
  const prizes = (state && activeVersionOf(state)?.prizes) ?? null;
  const stock = prizes?.reduce((sum, prize) => sum + prize.stock, 0) ?? 0;
  const isOpen = state && !state.management_limited;

  return (
    <>
      <Home.Card>
        <PanelHeading title="奖品管理" note={state ? `${prizes?.length ?? 0} 个奖品 · ${stock} 件库存` : '—'}>
          <IconButton icon="refresh" label="刷新奖品配置" disabled={isLocked} onPress={desk.refresh} />
        </PanelHeading>
        {load.is === 'loading' && <Text style={look.note}>正在读取奖池配置…</Text>}
        {isOpen && <PoolStatus desk={desk} editing={editing} state={state} />}
      </Home.Card>
      {isOpen && (
        <>
          {forms && <PoolEditor desk={desk} forms={forms} onClose={editing.close} />}
          <VersionList desk={desk} editing={editing} state={state} onEdit={edit} />
          <StockList stock={desk.stock} prizes={prizes} isLocked={isLocked} />
        </>
      )}
      <WayBack isOpen={isEditing} onBack={editing.close} />
    </>
  );
}

type PoolStatusProps = Omit<PoolCardProps, 'showTop'> & { state: NetbarPrizeState };

function PoolStatus({ desk, editing, state }: PoolStatusProps) {
  const [showsRules, setShowsRules] = useState(false);
  const { paused } = state.pool;
  const { thanks_default_basis_points: usual, thanks_max_basis_points: most } = state.rules;
  const active = activeVersionOf(state);
  const isEditing = editing.forms !== null;

  return (
    <>
      <View style={look.row}>
        <View style={[look.grow, styles.badges]}>
          {active ? <Pill tone="violet" text={`版本 ${active.id} · 已生效`} /> : <Pill text="未配置奖池" />}
          {active && (paused ? <Pill tone="amber" text="已暂停" /> : <Pill tone="green" text="抽奖中" />)}
        </View>
        <Home.Button look="word" label={showsRules ? '收起规则' : '规则'} onPress={() => setShowsRules(!showsRules)} />
      </View>
      {showsRules && (
        <Text style={look.note}>{`谢谢参与：平台默认${percentText(usual)} · 上限${percentText(most)}`}</Text>
      )}
      {active && (
        <View style={look.row}>
          <Home.Button
            look="soft"
            label={paused ? '恢复抽奖' : '暂停抽奖'}
            busy={desk.running === 'pause'}
            disabled={desk.isLocked}
            style={look.grow}
            onPress={() => desk.setPaused(!paused)}
          />
          {!isEditing && (
            <Home.Button
              label="编辑奖池"
              disabled={desk.isLocked}
              style={look.grow}
              onPress={() => editing.edit(active)}
            />
          )}
        </View>
      )}
      {!active && !isEditing && (
        <View style={styles.empty}>
          <IconPlate icon="gift-outline" />
          <Text style={look.label}>还没有生效奖池</Text>
          <Home.Button label="新增奖池" disabled={desk.isLocked} onPress={() => editing.edit()} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  empty: { alignItems: 'center', gap: 8, paddingVertical: 32 },
});
