import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';

import { type Load, failureText, runningStep } from '@/core/loading/loader';
import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { PageState } from '@/ui/page/page-state';

type GridStateProps = {
  load: Load<unknown>;
  icon: MaterialIconName;
  loading: string;
  empty: string;
  /** For a failure without words of its own. */
  failed: string;
  onRetry: () => void;
};

/** In place of a grid's cells: that they load, why they didn't, or that there are none. */
export function GridState({ load, icon, loading, empty, failed, onRetry }: GridStateProps) {
  const is = runningStep(load) ? 'loading' : load.is === 'failed' ? 'failed' : 'empty';
  return (
    <Dark.Card>
      <PageState
        is={is}
        kit={Dark}
        icon={is === 'empty' ? <MaterialCommunityIcons name={icon} size={40} color={Dark.skin.onSoft} /> : undefined}
        text={{ loading, empty, failed: failureText(load, failed) }[is]}
        actionLabel={is === 'failed' ? '重试' : undefined}
        onActionPress={onRetry}
      />
    </Dark.Card>
  );
}
