import { useCallback, useEffect, useRef } from 'react';
import { Keyboard, KeyboardAvoidingView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Dark } from '@/ui/kits';
import { AppNotice } from '@/ui/overlay/notice';
import { AppBackButton } from '@/ui/page/back-button';
import { DarkPage } from '@/ui/page/dark-page';
import { PageState } from '@/ui/page/page-state';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';

import { darkStyles } from '../kit/dark-look';
import { ApplicationForm } from './application-form';
import { ReviewState, leaveVerification } from './review-state';
import { STATUS, useVerification } from './use-verification';

export function VerificationScreen() {
  const { top, bottom } = useSafeAreaInsets();
  const state = useVerification();
  const page = useRef<ScrollViewInstance>(null);

  const showEnd = useCallback(
    () => void requestAnimationFrame(() => page.current?.scrollToEnd({ animated: true })),
    [],
  );
  useEffect(() => {
    const listener = Keyboard.addListener('keyboardDidShow', showEnd);
    return () => listener.remove();
  }, [showEnd]);

  return (
    <DarkPage>
      <KeyboardAvoidingView behavior="height" style={darkStyles.fill}>
        <ResponsiveScreen
          scrollRef={page}
          style={{ paddingTop: top }}
          keyboardDismissMode="on-drag"
          keyboardShouldPersistTaps="handled"
        >
          <View style={[styles.column, { paddingBottom: bottom }]}>
            <Header />
            {state.isLoading ? (
              <Dark.Card>
                <PageState kit={Dark} is="loading" text="正在加载认证状态" />
              </Dark.Card>
            ) : state.status === STATUS.none ? (
              <ApplicationForm state={state} onFieldFocus={showEnd} />
            ) : (
              <ReviewState
                status={state.status}
                reason={state.reason}
                withdrawing={state.withdrawing}
                isBusy={state.isBusy}
                errorMessage={state.errorMessage}
                onWithdraw={state.handleWithdraw}
                onRetry={state.handleRetry}
                onReload={state.reload}
              />
            )}
          </View>
        </ResponsiveScreen>
      </KeyboardAvoidingView>
      <AppNotice visible={state.isWithdrawn} title="撤回成功" message="认证申请已撤回" onClose={state.hideWithdrawn} />
    </DarkPage>
  );
}

const Header = () => (
  <View style={darkStyles.row}>
    <AppBackButton onPress={leaveVerification} />
    <View style={darkStyles.fill}>
      <Text accessibilityRole="header" style={styles.title}>
        申请认证
      </Text>
      <Text style={darkStyles.note}>提交实名资料后等待后台审核</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 980, alignSelf: 'center', gap: 18 },
  title: { color: Dark.skin.text, fontSize: 20, lineHeight: 28, fontWeight: '900' },
});
