import { Stack } from 'expo-router';

const screens = {
  detail: '消息详情',
  chat: '私聊',
  'group-chat': '群聊',
  'group-create': '创建群组',
  'group-manage': '群管理',
  'group-discover': '发现群组',
  'group-info': '群资料',
};

/** Every screen draws its own header. */
export function MessagesStackLayout() {
  return (
    <Stack screenOptions={{ headerShown: false }}>
      {Object.entries(screens).map(([name, title]) => (
        <Stack.Screen key={name} name={name} options={{ title }} />
      ))}
    </Stack>
  );
}
