import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { exitApp } from '@/core/platform/exit-app';
import { Home } from '@/ui/kits';
import { AppModal } from '@/ui/overlay/modal';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { PRIVACY_POLICY, USER_AGREEMENT } from '../policies/policies';
import { PolicyLink } from '../policies/policy-link';
import { StartupVisual } from './startup-visual';

type StartupPrivacyConsentProps = {
  visible: boolean;
  errorMessage?: string;
  onAccept: () => void;
  /** Where the app can't end itself, the user goes on without having agreed. */
  onDecline: () => void;
};

export function StartupPrivacyConsent({ visible, errorMessage, onAccept, onDecline }: StartupPrivacyConsentProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.cover}>
      <StartupVisual />
      <AppModal visible={visible} animationType="fade">
        <View style={[styles.backdrop, { paddingBottom: bottom + 16 }]}>
          <ScrollView style={styles.card} contentContainerStyle={styles.content} accessibilityViewIsModal>
            <Text style={styles.title}>用户协议与隐私政策提示</Text>
            <Text style={styles.message}>
              感谢您信任并使用本应用。为向您提供基础服务，我们将依据《用户协议》和《隐私政策》处理必要信息。若您不同意，我们将无法为您提供服务。
            </Text>
            <Text style={styles.links}>
              阅读完整
              <PolicyLink page={USER_AGREEMENT} style={styles.link} />
              和
              <PolicyLink page={PRIVACY_POLICY} style={styles.link} />
            </Text>
            {!!errorMessage && <Text style={styles.error}>{errorMessage}</Text>}
            <View style={styles.actions}>
              <Press style={[styles.button, styles.decline]} onPress={() => exitApp() || onDecline()}>
                <Text style={styles.declineLabel}>不同意并退出</Text>
              </Press>
              <Home.Button label="同意并使用" style={styles.button} onPress={onAccept} />
            </View>
          </ScrollView>
        </View>
      </AppModal>
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { position: 'absolute', inset: 0 },
  backdrop: {
    flex: 1,
    alignItems: 'center',
    // Leaves the picture in sight.
    justifyContent: 'flex-end',
    paddingTop: 8,
    paddingHorizontal: 24,
    backgroundColor: 'rgba(0,0,0,0.5)',
  },
  card: { flexGrow: 0, width: '100%', maxWidth: 344, borderRadius: 20, backgroundColor: '#FFFFFF' },
  content: { padding: 24 },
  title: { ...TEXT.heading, color: '#171743', fontWeight: '800', textAlign: 'center' },
  message: { ...TEXT.body, marginTop: 14, color: '#4B4F78' },
  links: { ...TEXT.body, marginTop: 12, color: '#676B95' },
  link: { color: '#7828F5', fontWeight: '600' },
  error: { ...TEXT.small, marginTop: 12, color: '#D92D20' },
  actions: { flexDirection: 'row', marginTop: 22, gap: 10 },
  button: { flex: 1 },
  decline: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 16 },
  declineLabel: { ...TEXT.body, color: '#676B95' },
});
