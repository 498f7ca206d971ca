import { type ErrorBoundaryProps, useRouter, useSegments } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { reloadPage } from '@/core/platform/browser-page';
import { SoftButton } from '@/ui/controls/soft-button';
import { PageState } from '@/ui/page/page-state';
import { HOME_COLORS } from '@/ui/tokens';

import { goBack } from './go-back';

/** Stands in for a screen that threw, in whichever stack; all around it lives on. */
export function FailedScreen({ error, retry }: ErrorBoundaryProps) {
  const router = useRouter();
  const onTab = useSegments()[0] === '(tabs)';

  function reload() {
    // The router never asks twice for a screen's code that didn't come.
    if (error.name === 'AsyncRequireError') reloadPage();
    else void retry();
  }

  return (
    <View style={styles.screen}>
      <PageState is="failed" text="页面出错了" actionLabel="重新加载" onActionPress={reload} />
      {!onTab && (
        <View style={styles.back}>
          <SoftButton label="返回" onPress={() => goBack(router)} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: HOME_COLORS.background },
  /** Into the state's own padding, so that the two buttons stand together. */
  back: { marginTop: -36 },
});
