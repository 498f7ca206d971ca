import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { asText } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { Home } from '@/ui/kits';
import { Text } from '@/ui/text';

import { applyNetbarPlayer, cancelNetbarPlayer, getNetbarPlayerStatus, leaveNetbarPlayer } from '../api';
import { IconButton } from '../panel-pieces';
import { Pill } from '../pill';
import { netbarLotteryStyles as look } from '../venue-look';
import { ConfirmBox } from './pieces';
import { NETBAR_BINDING_LABELS, type NetbarPlayerRelation, judgeBinding, readNetbarPlayerStatus } from './rules';
import { useConfirmation } from './use-confirmation';
import { usePlayerQuery } from './use-player-query';

type Action = 'apply' | 'cancel' | 'leave';

const TITLES = { apply: '确认申请', cancel: '确认撤销', leave: '确认解除' };
const TONES = { pending: 'amber', bound: 'green', rejected: 'red', unbound: 'grey' } as const;

type BindingProps = {
  accountKey: string;
  venueId?: number | null;
  venueNo?: string | null;
  venueName?: string;
  onBindingChanged?: () => void;
};

/** The signed-in companion's own binding, to this venue or another. */
export function NetbarPlayerBindingLive(props: BindingProps) {
  const { accountKey, venueId = null, venueNo = null, venueName = '', onBindingChanged } = props;
  const [showsRules, setShowsRules] = useState(false);
  const { data, error, loading, refresh, onShow } = usePlayerQuery(
    () => getNetbarPlayerStatus().then(readNetbarPlayerStatus),
    `${accountKey}:${venueId}`,
    '/home',
  );
  const status = data?.relation?.status;
  const { mayApply, isElsewhere, note } = data ? judgeBinding(data, venueId) : {};
  const target = venueName || '当前网吧';

  const relationNow = () => {
    const now = onShow.get();
    return now.is === 'ready' ? now.data.relation : null;
  };
  /** The service may also name no relation any more. "rejected" is the owner's doing. */
  const isLeft = () => (relationNow()?.status ?? 'unbound') === 'unbound';

  function deedOf(action: Action) {
    if (action === 'apply' && mayApply && venueId !== null) {
      // It may even have been decided since.
      const isApplied = () => relationNow()?.venue_id === venueId && relationNow()?.status !== status;
      return { send: () => applyNetbarPlayer(venueId), isDone: isApplied };
    }
    if (action === 'cancel' && status === 'pending') return { send: cancelNetbarPlayer, isDone: isLeft };
    if (action === 'leave' && status === 'bound') return { send: leaveNetbarPlayer, isDone: isLeft };
    return { send: () => Promise.reject(new Refusal('绑定状态已变化，请刷新确认')) };
  }

  const { awaiting, choose, confirm, isBusy } = useConfirmation({
    onShow,
    deedOf,
    doneText: '操作已完成，正在更新绑定状态。',
    loginReturn: '/home',
    onChanged: onBindingChanged,
  });

  function startOver() {
    choose(null);
    refresh();
  }

  const questions = {
    apply: `确认向${target}申请绑定？需负责人审核后生效。`,
    cancel: '确认撤销当前待审核的网吧申请？',
    leave: '确认解除当前网吧绑定？历史订单归属不受影响。',
  };

  return (
    <Home.Card>
      <View style={styles.header}>
        <MaterialCommunityIcons name="link-variant" size={20} color={Home.skin.onSoft} />
        <View style={look.grow}>
          <Home.Heading text="我的网吧绑定" />
        </View>
        <IconButton
          icon="information-outline"
          label="网吧绑定规则"
          aria-expanded={showsRules}
          onPress={() => setShowsRules(!showsRules)}
        />
        <IconButton icon="refresh" label="刷新网吧绑定状态" disabled={isBusy} onPress={startOver} />
      </View>

      {showsRules && (
        <View style={look.wash}>
          <Text style={look.note}>
            陪玩同时最多申请或绑定一家网吧；待审核不会展示在门店陪玩列表。绑定申请由网吧负责人审核。
          </Text>
        </View>
      )}
      {loading && <Text style={[look.note, styles.waiting]}>正在读取绑定状态…</Text>}
      <Home.ErrorLine text={error} />

      {data && <BoundVenue relation={data.relation} venueName={venueName} venueNo={venueNo} />}
      {!!note && <Text style={look.note}>{note}</Text>}
      {status === 'pending' && (
        <Home.Button look="soft" label="撤销申请" disabled={isBusy} onPress={() => choose('cancel')} />
      )}
      {status === 'bound' && (
        <Home.Button look="soft" label="解除绑定" disabled={isBusy} onPress={() => choose('leave')} />
      )}
      {mayApply && isElsewhere && <Text style={look.text}>申请门店：{target}</Text>}
      {mayApply && <Home.Button label="申请绑定" disabled={isBusy} onPress={() => choose('apply')} />}

      {awaiting && (
        <ConfirmBox
          title={TITLES[awaiting]}
          question={questions[awaiting]}
          confirmLabel={TITLES[awaiting]}
          isBusy={isBusy}
          mayConfirm={!loading}
          onConfirm={confirm}
          onCancel={() => choose(null)}
        />
      )}
    </Home.Card>
  );
}

type BoundVenueProps = Pick<NetbarPlayerRelation, 'relation'> & { venueName: string; venueNo: string | null };

/** The venue of the binding; without one, the venue whose page this is. */
function BoundVenue({ relation, venueName, venueNo }: BoundVenueProps) {
  const number = asText(relation ? relation.venue_no : venueNo);
  const closed = relation && relation.venue_status !== 'active' ? ' · 当前非营业状态' : '';
  return (
    <View>
      <View style={look.row}>
        <Text numberOfLines={2} style={[look.label, look.grow]}>
          {relation?.venue_name || venueName || '暂未绑定网吧'}
        </Text>
        {relation ? (
          <Pill tone={TONES[relation.status]} text={NETBAR_BINDING_LABELS[relation.status]} />
        ) : (
          <Pill text="未绑定" />
        )}
      </View>
      {!!number && <Text style={look.note}>{`网吧编号 ${number}${closed}`}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  /** The buttons are larger than their icons, and reach into the card's padding. */
  header: { flexDirection: 'row', alignItems: 'center', gap: 6, marginVertical: -8, marginRight: -10 },
  /** About as high as what comes, so that the list below stays in place. */
  waiting: { minHeight: 72 },
});
