import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { NetbarOwnerVenue } from '@/features/home-netbar/records';
import { APP_BACK_BUTTON_SIZE, AppBackButton } from '@/ui/page/back-button';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { HUB_VIEWS, type ShownView } from './views';

/** How far the page's body lies over the hero. */
export const HERO_OVERLAP = 30;

const SHADE = ['rgba(14, 8, 48, 0.4)', 'rgba(14, 8, 48, 0.82)'] as const;

type HeroProps = {
  view: ShownView;
  venue?: NetbarOwnerVenue;
  isLoading: boolean;
  onBack: () => void;
  onGear: () => void;
};

export function Hero({ view, venue, isLoading, onBack, onGear }: HeroProps) {
  const { top } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const { title, icon } = HUB_VIEWS[view];
  const isDashboard = view === 'dashboard';
  const centred = view === 'profile' && styles.centred;

  return (
    <View style={[styles.hero, { width }]}>
      {!!venue?.cover_image && (
        <Image
          accessibilityLabel=""
          source={venue.cover_image}
          contentFit="cover"
          transition={160}
          style={StyleSheet.absoluteFill}
        />
      )}
      <LinearGradient colors={SHADE} style={StyleSheet.absoluteFill} />
      <View style={[styles.column, { paddingTop: top + 12 }]}>
        <View style={styles.row}>
          <AppBackButton
            accessibilityLabel={isDashboard ? '返回我的' : '返回网吧管理'}
            style={styles.round}
            onPress={onBack}
          />
          <Press accessibilityLabel="编辑网吧资料" disabled={isLoading} style={styles.round} onPress={onGear}>
            <Ionicons name="settings-outline" size={21} color="#FFFFFF" />
          </Press>
        </View>

        <View style={[styles.row, styles.titleRow]}>
          <View style={styles.titles}>
            <Text accessibilityRole="header" style={[styles.title, centred]}>
              {title}
            </Text>
            {!isDashboard && !!venue?.venue_name && (
              <Text
                accessibilityLabel={`当前网吧：${venue.venue_name}`}
                numberOfLines={1}
                style={[styles.name, centred]}
              >
                {venue.venue_name}
              </Text>
            )}
          </View>
          {isDashboard && (
            <View>
              <Text style={styles.brand}>Talvo</Text>
              <Text style={styles.slogan}>{'开黑有伴\n开赛有场'}</Text>
            </View>
          )}
          {icon && <Ionicons name={icon} size={54} color="rgba(255, 255, 255, 0.82)" />}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  /** From edge to edge, also in a window that is wider than its page. */
  hero: { alignSelf: 'center', minHeight: 196, backgroundColor: HOME_COLORS.primary },
  column: {
    width: '100%',
    maxWidth: HOME_LAYOUT.maxWidth,
    alignSelf: 'center',
    gap: 12,
    paddingHorizontal: HOME_LAYOUT.inset,
    paddingBottom: HERO_OVERLAP + 14,
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 16 },
  round: {
    width: APP_BACK_BUTTON_SIZE,
    height: APP_BACK_BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 0,
    borderRadius: APP_BACK_BUTTON_SIZE / 2,
    backgroundColor: 'rgba(255, 255, 255, 0.18)',
  },
  titleRow: { minHeight: 84, paddingHorizontal: 4 },
  titles: { flex: 1, gap: 4 },
  title: { color: '#FFFFFF', fontSize: 28, lineHeight: 36, fontWeight: '900' },
  name: { ...TEXT.body, color: '#E4DAFF' },
  centred: { textAlign: 'center' },
  brand: { paddingRight: 3, color: '#FFFFFF', fontSize: 30, lineHeight: 36, fontStyle: 'italic', fontWeight: '900' },
  slogan: { ...TEXT.note, color: '#E4DAFF', letterSpacing: 3, textAlign: 'right' },
});
