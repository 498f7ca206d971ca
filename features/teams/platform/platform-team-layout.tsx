import { Stack } from 'expo-router';

/** Both screens draw their own header. */
export const PlatformTeamLayout = () => <Stack screenOptions={{ headerShown: false }} />;
