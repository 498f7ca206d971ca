import Ionicons from '@expo/vector-icons/Ionicons';
import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';
import { type BottomTabBarButtonProps, Tabs } from 'expo-router/js-tabs';
import { PlatformPressable } from 'expo-router/react-navigation';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context';
import { enableScreens } from 'react-native-screens';

import { refreshAppConfig } from '@/core/api/app-config';
import { clampNumber } from '@/core/clamp';
import { useMessageUnreadCount } from '@/core/realtime/unread';
import type { IoniconName } from '@/ui/icon-names';
import { HOME_COLORS, HOME_LAYOUT, getTabPageBottom } from '@/ui/tokens';

import { warn } from '../warn';
import { ENTERTAINMENT_COLORS } from './voice-tab';

/** The tab beneath publishing where the user has been on none yet. */
export const unstable_settings = { anchor: 'home' };

// Without it a browser only covers the other tabs: the keyboard and screen readers still reach them.
enableScreens();

const INACTIVE_COLOR = '#585A93';

type Tab = {
  name: string;
  title: string;
  label?: string;
  glyphs: [resting: IoniconName, focused: IoniconName];
  /** Behind the status bar, and behind the scene where that differs. */
  background: string;
  scene?: string;
};

const tabs: Tab[] = [
  { name: 'home', title: '首页', glyphs: ['home-outline', 'home'], background: HOME_COLORS.background },
  {
    name: 'voice',
    title: '娱乐',
    glyphs: ['game-controller-outline', 'game-controller'],
    background: ENTERTAINMENT_COLORS.background,
  },
  { name: 'square/index', title: '广场', glyphs: ['planet-outline', 'planet'], background: '#F7F8FC' },
  { name: 'messages', title: '消息', glyphs: ['chatbox-ellipses-outline', 'chatbox-ellipses'], background: '#F7F8FC' },
  {
    name: 'me',
    title: '我',
    label: '我的',
    glyphs: ['person-outline', 'person'],
    background: '#EFF5FF',
    scene: '#F6F0FF',
  },
];
const PUBLISH_BACKGROUND = '#050A18';

export function TabLayout() {
  const [focused, setFocused] = useState('home');
  const unread = useMessageUnreadCount();
  const { bottom } = useSafeAreaInsets();
  const { width } = useSafeAreaFrame();
  const background = tabs.find((tab) => tab.name === focused)?.background ?? PUBLISH_BACKGROUND;
  const paddingBottom = getTabPageBottom(bottom);

  return (
    <TopInset background={background}>
      <Tabs
        backBehavior="history"
        screenListeners={({ route }) => ({ focus: () => setFocused(route.name) })}
        screenOptions={{
          headerShown: false,
          tabBarActiveTintColor: HOME_COLORS.primary,
          tabBarInactiveTintColor: INACTIVE_COLOR,
          tabBarLabelPosition: 'below-icon',
          tabBarLabelStyle: styles.label,
          tabBarAllowFontScaling: false,
          tabBarHideOnKeyboard: true,
          tabBarStyle: getTabBarStyle(bottom, width),
          tabBarButton: FloatingTabButton,
          tabBarIconStyle: styles.iconAndBadge,
          tabBarBadgeStyle: styles.badge,
        }}
      >
        {tabs.map(({ name, title, label = title, glyphs, background: behind, scene = behind }) => (
          <Tabs.Screen
            key={name}
            name={name}
            options={{
              title,
              tabBarLabel: label,
              tabBarIcon: ({ focused: on }) => <TabBarIcon glyph={glyphs[on ? 1 : 0]} focused={on} />,
              tabBarBadge: name === 'messages' ? formatMessageUnreadBadge(unread) : undefined,
              sceneStyle: { backgroundColor: scene, paddingBottom: name === 'home' ? 0 : paddingBottom },
            }}
            listeners={name === 'messages' ? { tabPress: refreshConfig } : undefined}
          />
        ))}
        <Tabs.Screen
          name="publish"
          options={{ title: '发布', href: null, sceneStyle: { backgroundColor: PUBLISH_BACKGROUND, paddingBottom } }}
        />
      </Tabs>
    </TopInset>
  );
}

function TopInset({ background, children }: { background: string; children: React.ReactNode }) {
  const { top } = useSafeAreaInsets();
  return <View style={[styles.frame, { paddingTop: top, backgroundColor: background }]}>{children}</View>;
}

function refreshConfig() {
  refreshAppConfig().catch(warn('消息页全局配置刷新失败'));
}

export function formatMessageUnreadBadge(count: number): string | number | undefined {
  if (count <= 0) return undefined;
  return count > 99 ? '99+' : count;
}

/** A pill that floats above the bottom edge, centred on wide screens. */
export function getTabBarStyle(bottomInset: number, width: number) {
  const barWidth = clampNumber(width - 2 * HOME_LAYOUT.inset, 0, HOME_LAYOUT.maxWidth);
  const side = Math.max((width - barWidth) / 2, 0);
  return [styles.bar, { start: side, end: side, bottom: Math.max(bottomInset, HOME_LAYOUT.tabBottomGap) }];
}

function TabBarIcon({ glyph, focused }: { glyph: IoniconName; focused: boolean }) {
  return (
    <View style={[styles.icon, focused && styles.iconFocused]}>
      <Ionicons name={glyph} size={22} color={focused ? HOME_COLORS.primary : INACTIVE_COLOR} />
    </View>
  );
}

/** In a browser a tab is a link: a plain pressable would let it load the whole client anew. */
function FloatingTabButton({ style, onPressIn, ...rest }: BottomTabBarButtonProps) {
  return (
    <PlatformPressable
      {...rest}
      style={[style, styles.button]}
      onPressIn={(event) => {
        void performAndroidHapticsAsync(AndroidHaptics.Virtual_Key);
        onPressIn?.(event);
      }}
    />
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  bar: {
    position: 'absolute',
    height: HOME_LAYOUT.tabHeight,
    // The router would add a phone's bottom inset, above which the bar floats already.
    paddingTop: 4,
    paddingBottom: 4,
    paddingHorizontal: 8,
    borderWidth: 1.5,
    borderTopWidth: 1.5,
    borderColor: '#FFFFFF',
    borderTopColor: '#FFFFFF',
    borderRadius: HOME_LAYOUT.tabHeight / 2,
    backgroundColor: 'rgba(255,255,255,0.96)',
    boxShadow: '0px 4px 22px rgba(98,117,188,0.15)',
    elevation: 4,
  },
  label: { fontSize: 11, lineHeight: 14, fontWeight: '600' },
  button: { paddingVertical: 0, justifyContent: 'center' },
  icon: { width: 34, height: 25, alignItems: 'center', justifyContent: 'center', borderRadius: 13 },
  iconFocused: { backgroundColor: '#F2E8FF' },
  // As wide as "99+" needs, for a badge is never wider than this.
  iconAndBadge: { width: 55 },
  badge: {
    top: -5,
    end: -2,
    minWidth: 18,
    height: 18,
    paddingHorizontal: 5,
    borderRadius: 9,
    backgroundColor: '#EF4444',
    color: '#FFFFFF',
    fontFamily: 'sans-serif',
    fontSize: 11,
    fontWeight: '900',
    lineHeight: 16,
  },
});
