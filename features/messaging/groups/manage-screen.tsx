/*
 * Lets a group's owner go through its applications and members. `useOwnership` reads the group and
 * compares its owner with the session; only on a match does `Manage` hand the token to
 * `useMembers`, and the token's arrival starts the first reading of rows. Presses in a row come
 * back through `onAction` to `act`, whose outcome goes to a toast or the error line. The selected
 * tab is held twice, as state for drawing and as a ref for requests, and `select` must set both.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { asId, listOf } from '@/core/api/readers';
import { failureText, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { TabRow } from '@/ui/controls/tab-row';
import { Light } from '@/ui/kits';
import { showSystemAlert } from '@/ui/overlay/system-alert';
import { PageState } from '@/ui/page/page-state';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { getGroupInfo, getGroupMembers, reviewGroupMember } from '../api';
import { GroupList } from './group-list';
import { GroupPage } from './group-page';
import { GroupRoute, type GroupScreenProps, useMembershipChange } from './group-route';
import { type MemberAction, MemberRow, type MemberScope } from './member-row';
import { type GroupInfo, type GroupMember, readGroupInfo, readGroupMember } from './records';

type Members = { rows: GroupMember[]; total: number };

/**
 * One constant, so that `data` keeps its identity while nothing is loaded and the list needn't
 * work out its keys again.
 */
const NOBODY: Members = { rows: [], total: 0 };
const EMPTY = {
  pending: { icon: 'time-outline', text: '暂无待审核申请' },
  active: { icon: 'people-outline', text: '暂无有效成员' },
} as const;
const DONE = { approve: '已同意入群', reject: '已拒绝申请', kick: '已踢出成员' };
/** Where only the list tells: another device of the owner may have decided otherwise. */
const DECIDED = '申请已处理，请在成员中核对结果';

const idOf = ({ id, user_id }: GroupMember) => id || user_id;

export const GroupManageScreen = () => <GroupRoute path="/messages/group-manage" screen={Manage} />;

function Manage(props: GroupScreenProps) {
  const { groupId, groupName, session } = props;
  const { group, isOwner, isChecking, refusal, checkAgain } = useOwnership(props);
  const { load, scope, select, refresh, reload, act, processingId, actionError } = useMembers(
    groupId,
    isOwner ? session?.loginToken : undefined,
  );
  const { rows, total } = load.is === 'ready' ? load.data : NOBODY;
  // A failed ownership check is retried first, because without its result the members aren't
  // requested at all.
  const retry = checkAgain ?? (load.is === 'failed' && (() => reload('first')));
  // `total` belongs to the loaded tab, so the count of applicants shows only while that tab is
  // selected.
  const tabs = [
    { key: 'pending', label: scope === 'pending' && total > 0 ? `待审核 ${total}` : '待审核' },
    { key: 'active', label: '成员' },
  ] as const;

  function onAction(item: GroupMember, action: MemberAction) {
    if (action !== 'kick') return act(item, action);
    // Other rows' buttons stay enabled during a deed, so this keeps the question from opening
    // meanwhile.
    if (processingId) return;
    showSystemAlert('踢出成员', `确定将${item.nickname || '该成员'}踢出群聊吗？`, [
      { text: '取消', style: 'cancel' },
      { text: '确认踢出', style: 'destructive', onPress: () => act(item, action) },
    ]);
  }

  return (
    <GroupPage title="群管理" subtitle={group?.title || groupName || '群管理'}>
      <View style={styles.top}>
        <TabRow tabs={tabs} selected={scope} look={Light.tabs.pill} onSelect={select} />
        <Light.ErrorLine text={processingId ? '' : refusal || actionError || failureText(load, '群成员加载失败')} />
      </View>
      {isChecking || (isOwner && load.is === 'loading') ? (
        <PageState is="loading" text="正在加载成员" />
      ) : (
        <GroupList
          data={rows}
          idOf={idOf}
          renderItem={({ item }) => (
            <MemberRow
              item={item}
              scope={scope}
              ownerId={group?.user_id ?? ''}
              processingId={processingId}
              onAction={onAction}
            />
          )}
          refreshing={runningStep(load) === 'refresh'}
          onRefresh={refresh}
          ListEmptyComponent={
            retry ? (
              <PageState is="failed" actionLabel="重试" onActionPress={retry} />
            ) : refusal ? null : (
              <PageState is="empty" {...EMPTY[scope]} />
            )
          }
        />
      )}
    </GroupPage>
  );
}

/** Whether the user may manage this group, and if not, why. */
function useOwnership({ groupId, session }: GroupScreenProps) {
  const token = session?.loginToken;
  const [load, loader] = useLoader<GroupInfo>();
  const check = useCallback(() => {
    if (token && groupId) void loader.load('first', () => getGroupInfo({ groupId, token }).then(readGroupInfo));
  }, [groupId, token, loader]);
  useEffect(check, [check]);

  const group = load.is === 'ready' ? load.data : null;
  // An empty owner id never matches, even if the session's id is empty as well.
  const isOwner = !!group?.user_id && group.user_id === asId(session?.userId);

  function refusal() {
    if (session && !groupId) return '群成员信息无效';
    return group && !isOwner ? '只有群主可以管理成员' : failureText(load, '群管理加载失败');
  }
  return {
    group,
    isOwner,
    isChecking: load.is === 'loading' && session !== null && !!groupId,
    refusal: refusal(),
    checkAgain: load.is === 'failed' ? check : undefined,
  };
}

/** The rows of the selected tab, and what is done to them. Nothing loads without `token`, which is the owner's. */
function useMembers(groupId: string, token: string | undefined) {
  const [load, loader] = useLoader<Members>();
  const [scope, setScope] = useState<MemberScope>('pending');
  // The tab may change while a deed runs, whose reading is then for the new one.
  const selected = useRef(scope);
  const [actionError, setActionError] = useState('');

  // The tab is a parameter because `loadMembers` wants the one selected now, and `act` the one its
  // row was drawn in.
  const ask = useCallback(
    async (of: MemberScope): Promise<Members> => {
      const { list, total } = await getGroupMembers({ groupId, scope: of, token });
      return { rows: listOf(readGroupMember)(list), total };
    },
    [groupId, token],
  );
  const loadMembers = useCallback(
    async (step: 'first' | 'refresh') => {
      // A 'first' reading, as after a change of tab, tells the loader to drop what it has; a
      // refresh doesn't.
      if (token) await loader.load(step, () => ask(selected.current), { drop: step === 'first' ? 'now' : undefined });
    },
    [token, loader, ask],
  );
  useEffect(() => void loadMembers('first'), [loadMembers]);

  function reload(step: 'first' | 'refresh') {
    setActionError('');
    return loadMembers(step);
  }
  const refresh = () => reload('refresh');
  const [processingId, run] = useDeeds({ get: loader.get, readAgain: refresh });
  useMembershipChange(groupId, refresh);

  function select(next: MemberScope) {
    if (next === selected.current) return;
    // The ref changes before `reload`, since the new `scope` only arrives with the next render:
    // going from pending to active, the request would otherwise still ask for pending.
    selected.current = next;
    setScope(next);
    void reload('first');
  }

  async function act({ id }: GroupMember, action: MemberAction) {
    // A row without an `id` can't be named to the service, and its `user_id` is no substitute
    // here.
    if (!id) return;
    const end = await run(id, {
      send: () => reviewGroupMember({ memberId: id, action, token }),
      // Done means gone from the tab: with 7 and 9 pending, a fresh list of just 9 settles the
      // deed on 7.
      isDone: async () => !(await ask(scope)).rows.some((member) => member.id === id),
      // Absence from the members fits a kick, but absence from the applicants fits approval and
      // refusal alike, so without an answer the text stays neutral.
      done: (answer) => (answer || action === 'kick' ? DONE[action] : DECIDED),
      failed: '成员处理失败',
    });
    // A deed done out of sight gets no toast and leaves no error either.
    if (end?.is === 'done' && end.isSeen) toastEnd(end);
    else if (end && end.is !== 'done') setActionError(end.text);
  }

  return { load, scope, select, refresh, reload, act, processingId, actionError };
}

const styles = StyleSheet.create({
  top: { gap: 10, paddingHorizontal: 12, paddingTop: 4, paddingBottom: 12 },
});
