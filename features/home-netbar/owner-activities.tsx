import { useCallback, useEffect } from 'react';
import { View } from 'react-native';

import { createDeeds } from '@/core/deeds';
import { failureText } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { preloadPicker } from '@/core/platform/pick-picture';
import { Home } from '@/ui/kits';
import { useOpening } from '@/ui/overlay/use-opening';
import { PageState } from '@/ui/page/page-state';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { ActivityCards } from './activities/activities-panel';
import { ActivityEditor } from './activities/activity-editor';
import { type ActivityDraft, BLANK_ACTIVITY, type SavedStatus, draftOf, finishDraft } from './activities/draft';
import type { NetbarActivity } from './activities/records';
import { getNetbarOwnerActivities, saveNetbarActivity, setNetbarActivityStatus } from './api';
import { netbarLotteryStyles as look } from './lottery-styles';
import { PanelHeading } from './panel-pieces';

const DONE = { draft: '草稿已保存', published: '活动已发布', hidden: '活动已下架' };

/** Named by the activity whose status changes, or "save". They outlive the panel, or one could be published twice. */
const changes = createDeeds(toastEnd);

type Opening = {
  draft: ActivityDraft;
  /** The ids of all activities at its opening; null where they were not on show. */
  known: number[] | null;
};

/** The owner's activities and their editor. It scrolls with its page, which mounts it anew for another account. */
export function NetbarOwnerActivitiesLive() {
  const [load, loader] = useLoader<{ items: NetbarActivity[] }>();
  const readAgain = useCallback(() => loader.load('refresh', () => getNetbarOwnerActivities()), [loader]);
  const [running, run] = useDeeds({ get: loader.get, readAgain }, changes);
  const { key, opening, open } = useOpening<Opening>();
  useEffect(() => void readAgain(), [readAgain]);
  useEffect(preloadPicker, []);

  function itemsNow() {
    const now = loader.get();
    return now.is === 'ready' ? now.data.items : null;
  }

  function edit(draft: ActivityDraft) {
    opening?.onClose();
    open({ draft, known: itemsNow()?.map(({ id }) => id) ?? null });
  }

  async function save(
    { subject: { known }, onClose }: NonNullable<typeof opening>,
    draft: ActivityDraft,
    status: SavedStatus,
  ) {
    /** A new one has no id to be known by: the service takes any number of one title. */
    const isAdded = () =>
      !draft.id &&
      !!known &&
      !!itemsNow()?.some(({ id, title }) => title === draft.title.trim() && !known.includes(id));
    const end = await run('save', {
      send: async () => saveNetbarActivity(finishDraft(draft, status)),
      isDone: isAdded,
      done: () => DONE[status],
      failed: '活动保存失败',
    });
    // It may also have been added by the press before this one, whose answer was lost.
    if (end?.is === 'done' || isAdded()) onClose();
    if (end?.isSeen) toastEnd(end);
  }

  async function toggle({ id }: NetbarActivity, status: 'published' | 'hidden') {
    const end = await run(String(id), {
      send: () => setNetbarActivityStatus(id, status),
      isDone: () => itemsNow()?.find((item) => item.id === id)?.status === status,
      done: () => DONE[status],
      failed: '活动状态更新失败',
    });
    if (end?.isSeen) toastEnd(end);
  }

  return (
    <View style={look.section}>
      <PanelHeading title="网吧活动" note="线上与线下宣传内容由负责人自行发布">
        <Home.Button isSmall label="新建活动" disabled={running !== null} onPress={() => edit(BLANK_ACTIVITY)} />
      </PanelHeading>

      <Home.ErrorLine text={failureText(load, '活动读取失败')} />
      {load.is === 'loading' ? (
        <PageState is="loading" kit={Home} />
      ) : load.is === 'ready' && load.data.items.length > 0 ? (
        <ActivityCards
          owner
          items={load.data.items}
          running={running}
          onEdit={(item) => edit(draftOf(item))}
          onToggle={toggle}
        />
      ) : (
        <PageState is="empty" kit={Home} icon="calendar-clear-outline" text="还没有活动" />
      )}

      {opening?.visible && (
        <ActivityEditor
          key={key}
          initial={opening.subject.draft}
          isBusy={running !== null}
          readOnly={running === 'save'}
          onSave={(draft, status) => save(opening, draft, status)}
          onClose={opening.onClose}
        />
      )}
    </View>
  );
}
