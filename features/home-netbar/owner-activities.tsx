import { useCallback, useEffect } from 'react';
import { View } from 'react-native';

import { createDeeds } from '@/core/deeds';
import { failureText } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { preloadPicker } from '@/core/platform/pick-picture';
import { Home } from '@/ui/kits';
import { useOpening } from '@/ui/overlay/use-opening';
import { WayBack } from '@/ui/overlay/way-back';
import { PageState } from '@/ui/page/page-state';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { ActivityCards } from './activities/activities-panel';
import { ActivityEditor } from './activities/activity-editor';
import { type ActivityDraft, BLANK_ACTIVITY, type FinishedActivity, draftOf, isSentActivity } from './activities/draft';
import type { NetbarActivity } from './activities/records';
import { getNetbarOwnerActivities, saveNetbarActivity, setNetbarActivityStatus } from './api';
import { PanelHeading } from './panel-pieces';
import { netbarLotteryStyles as look } from './venue-look';

const DONE = { draft: '草稿已保存', published: '活动已发布', hidden: '活动已下架' };

/** Named by the activity whose status changes, or "save". They outlive the panel, or one could be published twice. */
const changes = createDeeds(toastEnd);

/** The owner's activities and their editor. It scrolls with its page, which mounts it anew for another account. */
export function NetbarOwnerActivitiesLive({ showTop }: { showTop: () => void }) {
  const [load, loader] = useLoader<{ items: NetbarActivity[] }>();
  const readAgain = useCallback(() => loader.load('refresh', () => getNetbarOwnerActivities()), [loader]);
  const [running, run] = useDeeds({ get: loader.get, readAgain }, changes);
  const { key, opening, open } = useOpening<ActivityDraft>();
  useEffect(() => void readAgain(), [readAgain]);
  useEffect(preloadPicker, []);

  function itemsNow() {
    const now = loader.get();
    return now.is === 'ready' ? now.data.items : [];
  }

  function edit(draft: ActivityDraft) {
    opening?.onClose();
    open(draft);
  }

  async function save(activity: FinishedActivity, onSaved: () => void) {
    const end = await run('save', {
      send: () => saveNetbarActivity(activity),
      isDone: () => itemsNow().some((item) => isSentActivity(item, activity)),
      done: () => DONE[activity.status],
      failed: '活动保存失败',
      isHarmless: activity.id !== 0,
    });
    if (end?.is === 'done') {
      onSaved();
      // The editor stood below all cards, and a new one comes first.
      if (end.isSeen) showTop();
    }
    if (end?.isSeen) toastEnd(end);
  }

  async function toggle({ id }: NetbarActivity, status: 'published' | 'hidden') {
    const end = await run(String(id), {
      send: () => setNetbarActivityStatus(id, status),
      isDone: () => itemsNow().find((item) => item.id === id)?.status === status,
      done: () => DONE[status],
      failed: '活动状态更新失败',
      isHarmless: true,
    });
    if (end?.isSeen) toastEnd(end);
  }

  const failure = failureText(load, '活动读取失败');
  return (
    <View style={look.section}>
      <PanelHeading title="网吧活动" note="线上与线下宣传内容由负责人自行发布">
        <Home.Button isSmall label="新建活动" disabled={running !== null} onPress={() => edit(BLANK_ACTIVITY)} />
      </PanelHeading>

      {load.is === 'loading' && <PageState is="loading" kit={Home} />}
      {load.is === 'failed' && (
        <PageState is="failed" kit={Home} text={failure} actionLabel="重试" onActionPress={readAgain} />
      )}
      {load.is === 'ready' && (
        <>
          <Home.ErrorLine text={failure} />
          {load.data.items.length === 0 && (
            <PageState is="empty" kit={Home} icon="calendar-clear-outline" text="还没有活动" />
          )}
          <ActivityCards
            owner
            items={load.data.items}
            running={running}
            onEdit={(item) => edit(draftOf(item))}
            onToggle={toggle}
          />
        </>
      )}

      {opening?.visible && (
        <ActivityEditor
          key={key}
          initial={opening.subject}
          isBusy={running !== null}
          readOnly={running === 'save'}
          onSave={(activity) => save(activity, opening.onClose)}
          onClose={opening.onClose}
        />
      )}
      <WayBack isOpen={!!opening?.visible} onBack={() => opening?.onClose()} />
    </View>
  );
}
