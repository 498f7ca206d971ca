import { type ReactNode, useEffect, useRef } from 'react';
import { KeyboardAvoidingView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { preloadPicker } from '@/core/platform/pick-picture';
import { AppBackButton } from '@/ui/page/back-button';
import { PageState } from '@/ui/page/page-state';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { Form } from '../form-pieces';
import { ApplicationForm } from './application-form';
import { ApplicationCard, PreviewCard, PrincipalCard, VenueCard } from './cards';
import { getNetbarEntryLabel } from './rules';
import type { Enrollment } from './use-enrollment';

const HEADER_HEIGHT = 58;

/** It is handed all it shows, and asks for nothing itself: a sheet that slides out keeps its last picture. */
export function EnrollmentSheet({ enrollment }: { enrollment: Enrollment }) {
  const { status, standing, venue, preview, error, isBusy, mayApply: isApplying } = enrollment;
  const { top, bottom } = useSafeAreaInsets();
  const page = useRef<ScrollViewInstance>(null);

  useEffect(preloadPicker, []);
  // The button that begins a correction lies far down, and the form begins at its top.
  useEffect(() => page.current?.scrollTo({ y: 0, animated: false }), [isApplying]);

  return (
    <KeyboardAvoidingView behavior="padding" aria-modal style={[styles.sheet, { paddingTop: top }]}>
      <View style={[styles.column, styles.header]}>
        <AppBackButton
          accessibilityLabel="关闭网吧入驻"
          disabled={isBusy}
          iconColor={HOME_COLORS.text}
          style={styles.back}
          onPress={enrollment.close}
        />
        <Text accessibilityRole="header" style={styles.title}>
          {getNetbarEntryLabel(standing)}
        </Text>
        <Form.Button look="word" label="刷新" disabled={isBusy} onPress={enrollment.refresh} />
      </View>

      <ResponsiveScreen scrollRef={page} keyboardShouldPersistTaps="handled" contentStyle={styles.page}>
        <View style={[styles.column, styles.cards, { paddingBottom: bottom }]}>
          {!!error && <PageState is="failed" kit={Form} text={error} />}
          {!status && !isBusy && <Form.Button label="重新读取申请状态" onPress={enrollment.refresh} />}
          {status?.applicant && <PrincipalCard applicant={status.applicant} enrollment={enrollment} />}
          {isApplying && <ApplicationForm enrollment={enrollment} page={page} />}
          {!isApplying && status?.application && (
            <ApplicationCard application={status.application} enrollment={enrollment} />
          )}
          {venue && <VenueCard venue={venue} onEnter={enrollment.goOwnerDashboard} />}
          {!!preview && (
            // It is the last card, and would open out of sight.
            <Arrival onArrive={() => page.current?.scrollToEnd()}>
              <PreviewCard source={preview} onClose={enrollment.closePreview} />
            </Arrival>
          )}
        </View>
      </ResponsiveScreen>

      {/* Over the page: it stays in sight far down the form, and moves nothing. */}
      {isBusy && (
        <Text accessibilityRole="alert" style={[styles.busy, { top: top + HEADER_HEIGHT }]}>
          正在处理，请稍候…
        </Text>
      )}
    </KeyboardAvoidingView>
  );
}

/** Tells of its first layout only: a phone reports another whenever the form above it grows by a line. */
function Arrival({ onArrive, children }: { onArrive: () => void; children: ReactNode }) {
  const hasArrived = useRef(false);

  function laidOut() {
    if (!hasArrived.current) onArrive();
    hasArrived.current = true;
  }

  return <View onLayout={laidOut}>{children}</View>;
}

const styles = StyleSheet.create({
  sheet: { flex: 1, backgroundColor: HOME_COLORS.background },
  page: { paddingTop: 4, paddingHorizontal: 0 },
  column: { width: '100%', maxWidth: HOME_LAYOUT.maxWidth, alignSelf: 'center', paddingHorizontal: HOME_LAYOUT.inset },
  header: { height: HEADER_HEIGHT, flexDirection: 'row', alignItems: 'center' },
  back: { borderWidth: 0, backgroundColor: HOME_COLORS.surface },
  title: { ...TEXT.heading, flex: 1, color: HOME_COLORS.text, fontWeight: '900', textAlign: 'center' },
  cards: { gap: 12 },
  busy: {
    ...TEXT.small,
    position: 'absolute',
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 17,
    backgroundColor: '#E6DAFF',
    color: HOME_COLORS.primary,
  },
});
