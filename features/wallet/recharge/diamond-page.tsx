import { LinearGradient } from 'expo-linear-gradient';
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { goBack } from '@/shell/go-back';
import { Home } from '@/ui/kits';
import { AppPageHeader } from '@/ui/page/page-header';
import { PageState } from '@/ui/page/page-state';
import { HOME_COLORS } from '@/ui/tokens';

type DiamondPageProps = { title: string; rightContent?: ReactNode; children: ReactNode };

/** The ground and header of the recharge page and the diamond log. */
export function DiamondPage({ title, rightContent, children }: DiamondPageProps) {
  return (
    <LinearGradient colors={[HOME_COLORS.background, HOME_COLORS.backgroundEnd]} style={styles.page}>
      <AppPageHeader
        title={title}
        backgroundColor="transparent"
        titleColor={HOME_COLORS.text}
        backButtonStyle={styles.back}
        rightContent={rightContent}
        onBackPress={() => goBack(router, '/me')}
      />
      {children}
    </LinearGradient>
  );
}

export const LoadingCard = () => (
  <Home.Card>
    <PageState kit={Home} is="loading" text="正在加载" />
  </Home.Card>
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  back: { borderColor: HOME_COLORS.muted, backgroundColor: HOME_COLORS.surface },
});
