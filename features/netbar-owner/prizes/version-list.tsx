/*
 * Lists the versions of a prize pool as cards and has the owner confirm before a draft is
 * submitted. The submit button on a card only puts its version into the editing state as `chosen`,
 * which opens the question below that card. Confirming there checks the probability limit and then
 * calls the desk. Success clears the choice and closes the question; a refusal or a failure leaves
 * it open for another try.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { Pill, type PillTone } from '@/features/home-netbar/pill';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { Home } from '@/ui/kits';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';

import { Question } from './pieces';
import { type NetbarPrizeState, type NetbarPrizeVersion, fitsThanksLimit } from './pool';
import type { PoolDesk } from './use-pool';
import type { PoolEditing } from './use-pool-editing';

/**
 * A status that isn't listed here is not an error: the card then shows its raw text in a pill
 * without a tone.
 */
const STATUSES = new Map<string, { text: string; tone: PillTone }>([
  ['draft', { text: '草稿', tone: 'grey' }],
  ['pending', { text: '审核中', tone: 'amber' }],
  ['active', { text: '已生效', tone: 'green' }],
  ['rejected', { text: '已驳回', tone: 'red' }],
  ['archived', { text: '历史版本', tone: 'grey' }],
]);

type VersionListProps = {
  desk: PoolDesk;
  editing: PoolEditing;
  state: NetbarPrizeState;
  onEdit: (version: NetbarPrizeVersion) => void;
};

/** The question stands under its version: at the end of the list it would be out of sight. */
export function VersionList({ desk, editing, state, onEdit }: VersionListProps) {
  const { chosen, choose } = editing;

  // Receives the version from the list as it is now, not the copy kept in `chosen`, so after a
  // refresh the limit is checked against the prizes last read.
  async function submit(version: NetbarPrizeVersion) {
    if (!fitsThanksLimit(version, state.rules.thanks_max_basis_points))
      return showAppToast({ type: 'error', message: '此版本概率不符合平台当前上限，请刷新并编辑后提交' });
    if (await desk.submit(version)) choose(null);
  }

  // The choice is matched by id and the version must still be a draft. If a refresh shows that it
  // has been submitted meanwhile, the question disappears although `chosen` is still set.
  return state.versions.map((version, index) => (
    <Fragment key={index}>
      <VersionCard version={version} isLocked={desk.isLocked} onEdit={onEdit} onSubmit={choose} />
      {chosen?.id === version.id && version.status === 'draft' && (
        <Question
          title={`确认提交版本 ${chosen.id} 审核？`}
          note="待审核期间原生效版本继续使用。奖品概率、内容与使用条件将在通过后整体切换。"
          action="确认提交审核"
          isBusy={desk.running === 'submit'}
          isLocked={desk.isLocked}
          onConfirm={() => submit(version)}
          onCancel={() => choose(null)}
        />
      )}
    </Fragment>
  ));
}

type VersionCardProps = {
  version: NetbarPrizeVersion;
  isLocked: boolean;
  onEdit: (version: NetbarPrizeVersion) => void;
  /**
   * Opens the question and sends nothing itself.
   */
  onSubmit: (version: NetbarPrizeVersion) => void;
};

/**
 * The status decides the buttons: a draft can be submitted or edited, a rejected version can only
 * be edited, and the rest have neither. Names and the reject reason are cut to one line each.
 */
function VersionCard({ version, isLocked, onEdit, onSubmit }: VersionCardProps) {
  const { id, status, prizes, reject_reason } = version;
  const isDraft = status === 'draft';
  return (
    <Home.Card style={look.row}>
      <View style={[look.grow, styles.lines]}>
        <View style={look.row}>
          <Text style={look.label}>{`版本 ${id}`}</Text>
          <Pill {...(STATUSES.get(status) ?? { text: status })} />
        </View>
        <Text numberOfLines={1} style={look.note}>
          {prizes.map(({ name }) => name).join('、')}
        </Text>
        {!!reject_reason && (
          <Text numberOfLines={1} style={[look.note, styles.reason]}>
            {reject_reason}
          </Text>
        )}
      </View>
      {isDraft && (
        <Home.Button isSmall look="soft" label="提交审核" disabled={isLocked} onPress={() => onSubmit(version)} />
      )}
      {(isDraft || status === 'rejected') && (
        <Home.Button look="word" label="编辑" disabled={isLocked} onPress={() => onEdit(version)} />
      )}
    </Home.Card>
  );
}

const styles = StyleSheet.create({
  lines: { gap: 4 },
  reason: { color: Home.skin.danger },
});
