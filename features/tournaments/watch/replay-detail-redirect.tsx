import { Redirect, useLocalSearchParams } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { getParamText } from '@/core/route-param';
import { Text } from '@/ui/text';

import { getTournamentMatchRoute } from '../schedule';

/** Links to a replay lead to its match. */
export function ReplayDetailRedirect() {
  const id = getParamText(useLocalSearchParams<{ s_id?: string }>().s_id);
  const route = getTournamentMatchRoute(id, 'replay');
  if (route) return <Redirect href={route} />;
  return (
    <View style={styles.page}>
      <Text style={styles.text}>比赛编号无效</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { color: '#B9B5D6', fontSize: 15, lineHeight: 21 },
});
