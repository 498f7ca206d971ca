import { type ComponentProps, useRef, useState } from 'react';

import type { Deed, OnShow } from '@/core/deeds';
import { AppDialog, type AppDialogAction } from '@/ui/overlay/dialog';
import { useDeeds } from '@/ui/page/use-deeds';

export const DIALOG_ACCENT = '#6A7BFF';
export const DIALOG_DANGER = '#FF5C8A';

export type Look = { icon: ComponentProps<typeof AppDialog>['icon']; color: string };

const QUESTION: Look = { icon: 'alert-circle-outline', color: DIALOG_ACCENT };
const SUCCESS: Look = { icon: 'check-circle-outline', color: DIALOG_ACCENT };
const DONE: Look = { ...SUCCESS, color: '#22C55E' };
const FAILURE: Look = { icon: 'alert-circle-outline', color: DIALOG_DANGER };

type Notice = { title: string; message: string; look?: Look };
type Question = Notice &
  Omit<Deed<unknown>, 'done' | 'failed'> & {
    confirmLabel: string;
    failed?: string;
    /** Told after a success instead of closing; its title stands over a failure too. */
    outcome?: Notice;
    /** Asked after a failure: whether the question stays open and offers "重试", instead of ending as a notice. */
    offersRetry?: () => boolean;
    /** Asked at each press: while it says no, the question stays as it is. */
    canRun?: () => boolean;
  };

/** The one dialog of a screen that tells something, or asks and then carries out one deed; it stays open meanwhile. */
export function useActionDialog(onShow: OnShow | null) {
  // What it said stays while it fades out.
  const [shown, setShown] = useState<{ content: Notice | Question; visible: boolean }>();
  const [running, run] = useDeeds(onShow);
  const isOpen = useRef(false);

  function show(content: Notice | Question) {
    isOpen.current = true;
    setShown({ content, visible: true });
  }

  function hide() {
    isOpen.current = false;
    setShown((now) => now && { ...now, visible: false });
  }

  const warn = (title: string, message: string) => show({ title, message, look: FAILURE });

  async function confirm(question: Question) {
    if (!shown?.visible || question.canRun?.() === false) return;
    const { outcome, offersRetry } = question;
    const end = await run('confirm', { failed: '操作失败', done: () => outcome?.message ?? '', ...question });
    if (!end) return;
    // A toast has told it.
    if (!end.isSeen) return hide();
    if (end.is === 'done') return outcome ? show({ look: DONE, ...outcome }) : hide();
    if (offersRetry?.()) show({ ...question, message: end.text, confirmLabel: '重试' });
    else warn((outcome ?? question).title, end.text);
  }

  const isBusy = running !== null;
  const content = shown?.content;
  const actions: AppDialogAction[] =
    content && 'send' in content
      ? [
          { label: '取消', icon: 'close', disabled: isBusy, onPress: hide },
          {
            label: content.confirmLabel,
            icon: 'check',
            variant: 'primary',
            loading: isBusy,
            onPress: () => confirm(content),
          },
        ]
      : [{ label: '知道了', variant: 'primary', onPress: hide }];

  return {
    ask: (question: Question) => show({ look: QUESTION, ...question }),
    tell: (title: string, message: string, look = SUCCESS) => show({ title, message, look }),
    warn,
    /** For work that was begun before it opened. */
    isOpen: () => isOpen.current,
    dialog: (
      <AppDialog
        visible={shown?.visible ?? false}
        title={content?.title}
        message={content?.message}
        icon={content?.look?.icon}
        iconBackgroundColor={content?.look?.color}
        actions={actions}
        onRequestClose={() => isBusy || hide()}
      />
    ),
  };
}
