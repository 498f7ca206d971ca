import { type ErrorBoundaryProps, useRouter, useSegments } from 'expo-router';
import { Component, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { hasLine, reloadPage } from '@/core/platform/browser-page';
import { Light } from '@/ui/kits';
import { showAppToast } from '@/ui/overlay/toast';
import { PageState } from '@/ui/page/page-state';
import { HOME_COLORS } from '@/ui/tokens';

import { goBack } from './go-back';

/** Stands in for a screen that threw, in whichever stack; all around it lives on. */
export function FailedScreen(props: ErrorBoundaryProps) {
  const router = useRouter();
  const onTab = useSegments()[0] === '(tabs)';
  return <FailedPage {...props} onBack={onTab ? undefined : () => goBack(router)} />;
}

/** Without `onBack` it needs no navigator, and can stand in for the root itself. */
export function FailedPage({ error, retry, onBack }: ErrorBoundaryProps & { onBack?: () => void }) {
  function reload() {
    if (error.name !== 'AsyncRequireError') return void retry();
    // The router never asks twice for a screen's code that didn't come. Without a line the browser would put an error
    // of its own in the place of the whole client.
    if (hasLine()) reloadPage();
    else showAppToast({ message: '网络请求失败', type: 'error' });
  }

  return (
    <View style={styles.screen}>
      <PageState is="failed" text="页面出错了" actionLabel="重新加载" onActionPress={reload} />
      {onBack && (
        <View style={styles.back}>
          <Light.Button look="soft" label="返回" onPress={onBack} />
        </View>
      )}
    </View>
  );
}

/** The router's own boundary lies around screens only; this one is for the layouts of the root stack. */
export class LayoutBoundary extends Component<{ children: ReactNode }, { error?: Error }> {
  state: { error?: Error } = {};

  static getDerivedStateFromError = (error: Error) => ({ error });

  render() {
    const { error } = this.state;
    if (!error) return this.props.children;
    return <FailedScreen error={error} retry={async () => this.setState({ error: undefined })} />;
  }
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: HOME_COLORS.background },
  /** Into the state's own padding, so that the two buttons stand together. */
  back: { alignItems: 'center', marginTop: -36 },
});
