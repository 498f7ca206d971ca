import { StyleSheet, View } from 'react-native';

import { errorText } from '@/core/errors';
import { type Load, lastFailure, runningStep } from '@/core/loading/loader';

import type { MaterialIconName } from '../icon-names';
import { type Kit, Light } from '../kits';

type LoadMoreProps = {
  load: Load<unknown>;
  kit?: Kit;
  label: string;
  icon?: MaterialIconName;
  /** On the button while the page is on its way, and after it has failed. */
  busyLabel?: string;
  retryLabel?: string;
  accessibilityLabel?: string;
  /** For a failure without words of its own. */
  failed?: string;
  onMore: () => void;
};

/** Under the last row: asks for a further page, and tells of its failure right where it was asked for. */
export function LoadMore({ load, kit = Light, label, retryLabel = label, busyLabel, ...props }: LoadMoreProps) {
  const failure = lastFailure(load);
  const hasFailed = failure?.step === 'more';
  const running = runningStep(load);
  return (
    <View style={styles.foot}>
      <kit.ErrorLine text={hasFailed ? errorText(failure.error, props.failed ?? '加载失败') : ''} />
      <kit.Button
        look="soft"
        label={hasFailed ? retryLabel : label}
        icon={props.icon}
        accessibilityLabel={props.accessibilityLabel}
        busy={running === 'more' && (busyLabel ?? true)}
        disabled={running !== undefined}
        style={styles.button}
        onPress={props.onMore}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  foot: { alignItems: 'center', gap: 8 },
  button: { minWidth: 140 },
});
