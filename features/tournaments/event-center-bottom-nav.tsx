import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { useNavigation, usePathname, useRouter } from 'expo-router';
import { Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

/** Without the bottom inset: the pages under the bar keep this much free. */
export const BOTTOM_NAV_HEIGHT = 74;

const entries = [
  { label: '首页', path: '/events', screen: 'index', icon: 'home-outline', activeIcon: 'home' },
  { label: '赛事', path: '/events/matches', screen: 'matches/index', icon: 'trophy-outline', activeIcon: 'trophy' },
  {
    label: '回放',
    path: '/events/playback',
    screen: 'playback/index',
    icon: 'play-box-outline',
    activeIcon: 'play-box',
  },
  { label: '我的', path: '/events/my', screen: 'my/index', icon: 'account-outline', activeIcon: 'account' },
] as const;

type Entry = (typeof entries)[number];

export const isBottomNavPath = (path: string) => entries.some((entry) => entry.path === path);

/** Lies over the bottom edge of the four main pages of the event centre. */
export function EventCenterBottomNav() {
  const path = usePathname();
  const { bottom } = useSafeAreaInsets();
  const go = useEntryNavigation();

  return (
    <LinearGradient
      colors={['rgba(13, 16, 42, 0.96)', 'rgba(5, 8, 24, 0.99)']}
      accessibilityRole="tablist"
      style={[styles.bar, { height: BOTTOM_NAV_HEIGHT + bottom, paddingBottom: 8 + bottom }]}
    >
      {entries.map((entry) => {
        const isActive = entry.path === path;
        const color = isActive ? '#8E45FF' : '#A8A7C5';
        return (
          <Pressable
            key={entry.path}
            accessibilityRole="tab"
            aria-selected={isActive}
            style={styles.entry}
            onPress={() => !isActive && go(entry)}
          >
            <MaterialCommunityIcons name={isActive ? entry.activeIcon : entry.icon} size={25} color={color} />
            <Text style={[styles.label, { color }]}>{entry.label}</Text>
          </Pressable>
        );
      })}
    </LinearGradient>
  );
}

/** Goes back to a page that is in the stack already; pushing it again would pile up copies. */
function useEntryNavigation() {
  const router = useRouter();
  const navigation = useNavigation();

  return ({ path, screen }: Entry) => {
    // The layout stands in the root stack, whose last "events" route holds this area's pages.
    const area = navigation.getState()?.routes.findLast((route) => route.name === 'events');
    const isInStack = area?.state?.routes.some((route) => route.name === screen);
    if (isInStack) router.dismissTo(path);
    else openRoute(path);
  };
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    borderTopWidth: 1,
    borderTopColor: 'rgba(142, 69, 255, 0.24)',
  },
  entry: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 3 },
  label: { ...TEXT.caption, fontWeight: '600' },
});
