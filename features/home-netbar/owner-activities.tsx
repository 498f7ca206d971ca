import { useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import { uploadUserImage } from '@/core/api/upload';
import { errorText } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { pickPicture, preloadPicker } from '@/core/platform/pick-picture';
import { useAction } from '@/core/use-action';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { ActivityCards } from './activities/activities-panel';
import { ActivityEditor } from './activities/activity-editor';
import { getNetbarOwnerActivities, saveNetbarActivity, setNetbarActivityStatus } from './activities/api';
import { type ActivityDraft, BLANK_ACTIVITY, type SavedStatus, draftOf, finishDraft } from './activities/draft';
import type { NetbarActivity } from './activities/records';
import { PanelButton } from './panel-button';
import { ErrorLine } from './panel-pieces';
import { panelStyles } from './panel-styles';
import { NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS } from './venue-profile';

const FAILURES = { upload: '宣传图上传失败', save: '活动保存失败', status: '活动状态更新失败' };
const DONE = { draft: '草稿已保存', published: '活动已发布', hidden: '活动已下架' };

type Work = keyof typeof FAILURES;

/** The owner's activities and their editor. It scrolls with its page, which mounts it anew for another account. */
export function NetbarOwnerActivitiesLive() {
  const [load, loader] = useLoader<{ items: NetbarActivity[] }>();
  const [running, run] = useAction<Work>();
  const [opening, setOpening] = useState<{ key: number; draft: ActivityDraft } | null>(null);
  const openings = useRef(0);

  const reload = useCallback(() => void loader.load('refresh', () => getNetbarOwnerActivities()), [loader]);
  useEffect(reload, [reload]);
  useEffect(preloadPicker, []);

  const edit = (draft: ActivityDraft) => setOpening({ key: ++openings.current, draft });

  const attempt = <Result,>(name: Work, work: () => Promise<Result>, then: (result: Result) => void) =>
    run(name, async (isHere) => {
      try {
        const result = await work();
        if (isHere()) then(result);
      } catch (error) {
        toastFailure(error, FAILURES[name]);
      }
    });

  function finish(status: keyof typeof DONE) {
    showAppToast({ message: DONE[status] });
    reload();
  }

  async function pickPoster(take: (address: string) => void) {
    try {
      const [picture] = await pickPicture(NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS);
      if (picture)
        await attempt('upload', () => uploadUserImage({ ...picture, fallbackMessage: FAILURES.upload }), take);
    } catch (error) {
      toastFailure(error, FAILURES.upload);
    }
  }

  const save = (draft: ActivityDraft, status: SavedStatus) =>
    attempt(
      'save',
      () => saveNetbarActivity(finishDraft(draft, status)),
      () => {
        // An editor that was opened meanwhile stays.
        setOpening((now) => (now === opening ? null : now));
        finish(status);
      },
    );

  const toggle = ({ id }: NetbarActivity, status: 'published' | 'hidden') =>
    attempt(
      'status',
      () => setNetbarActivityStatus(id, status),
      () => finish(status),
    );

  const failure = lastFailure(load);
  const items = load.is === 'ready' ? load.data.items : [];

  return (
    <View style={panelStyles.stack}>
      <View style={panelStyles.row}>
        <View style={panelStyles.grow}>
          <Text accessibilityRole="header" style={panelStyles.title}>
            网吧活动
          </Text>
          <Text style={panelStyles.note}>线上与线下宣传内容由负责人自行发布</Text>
        </View>
        <PanelButton look="main" label="新建活动" disabled={running !== null} onPress={() => edit(BLANK_ACTIVITY)} />
      </View>

      {failure && <ErrorLine text={errorText(failure.error, '活动读取失败')} />}
      {runningStep(load) ? (
        <PageState is="loading" />
      ) : items.length > 0 ? (
        <ActivityCards owner items={items} onEdit={(item) => edit(draftOf(item))} onToggle={toggle} />
      ) : (
        <PageState is="empty" icon="calendar-clear-outline" text="还没有活动" />
      )}

      {opening && (
        <ActivityEditor
          key={opening.key}
          initial={opening.draft}
          isBusy={running !== null}
          readOnly={running === 'save'}
          onPickPoster={pickPoster}
          onSave={save}
          onClose={() => setOpening(null)}
        />
      )}
    </View>
  );
}
