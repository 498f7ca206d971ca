import { Stack, usePathname } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isLightTournamentPath } from '@/ui/tokens';

import { EventCenterBottomNav, isBottomNavPath } from './event-center-bottom-nav';

const screens = {
  index: '赛事中心',
  list: '赛事列表',
  'match-detail': '比赛详情',
  'live/index': '火热进行中',
  'matches/index': '赛事',
  'playback/index': '赛事回放',
  'playback/detail': '回放详情',
  'my/index': '我的赛事',
  'my/registered/index': '已报名赛事',
  'my/team-edit/index': '战队信息',
  'detail/index': '赛事详情',
  'projects/index': '比赛项目',
  'projects/detail': '比赛项目详情',
  'photos/index': '赛事照片墙',
  'team-create/index': '创建小队',
  'squad-signup/index': '平台战队报名',
  'registration-success': '报名成功',
  'registration-detail': '报名详情',
  'signup-rules': '赛事报名规则',
  'personal-signup': '个人赛报名',
};

const groundOf = (path: string) => (isLightTournamentPath(path) ? '#F4F7FD' : '#050A18');

/**
 * The event centre: one stack with a bottom bar of its own. Each page brings its light or dark ground, which reaches
 * behind the status bar, since two of them show while one slides over the other.
 */
export function EventsLayout() {
  const path = usePathname();
  const { top: paddingTop } = useSafeAreaInsets();

  return (
    <View style={styles.area}>
      <Stack
        screenOptions={({ route }) => ({
          headerShown: false,
          gestureEnabled: true,
          contentStyle: { paddingTop, backgroundColor: groundOf(`/events/${route.name}`) },
        })}
      >
        {Object.entries(screens).map(([name, title]) => (
          <Stack.Screen key={name} name={name} options={{ title }} />
        ))}
      </Stack>
      {isBottomNavPath(path) && <EventCenterBottomNav />}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
});
