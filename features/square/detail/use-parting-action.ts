import { useNavigation } from 'expo-router';

import { useAction } from '@/core/use-action';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';
import { openRoute } from '@/ui/page/open-route';

import { type Viewer, requireViewer } from './viewer';

/** Resolves with the text for the toast. */
type Work = (viewer: Viewer) => Promise<string>;

/** Hiding, blocking and reporting: whoever does one of them is done with the post, and goes back to the feed. */
export function usePartingAction(id: string, failed: string): [isRunning: boolean, run: (work: Work) => void] {
  const navigation = useNavigation();
  const [running, run] = useAction();

  const part = (work: Work) =>
    void run('part', async (isHere) => {
      try {
        const viewer = await requireViewer(id);
        if (!viewer) return;
        showAppToast({ message: await work(viewer) });
        if (isHere() && navigation.isFocused()) openRoute('/square');
      } catch (error) {
        toastFailure(error, failed);
      }
    });

  return [running !== null, part];
}
