/*
 * Loads the account key, then shows that account's lottery records inside the shared page frame.
 * Until the key is there, a wait sign or a retry stands in its place.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { goBack } from '@/shell/go-back';
import { Home } from '@/ui/kits';

import { getNetbarAccountKey } from '../api';
import { NetbarLotteryLive } from '../lottery/lottery-panel';
import { RecordsPage } from './records-page';
import { usePageLoad } from './use-page-load';

const BACK = '返回网吧列表';

/** The player's lottery records of all venues. */
export function NetbarRecordsRoute() {
  const router = useRouter();
  // The records are mounted only with a loaded key, so they never have to deal with a missing one.
  const [load, reload] = usePageLoad(getNetbarAccountKey, '抽奖记录读取失败', '/netbar/records');
  const leave = () => goBack(router, '/home');

  if (load.is === 'ready') {
    return (
      <RecordsPage backLabel={BACK} onBack={leave}>
        <NetbarLotteryLive venueId={null} accountKey={load.data} recordsOnly />
      </RecordsPage>
    );
  }

  // Whatever is neither ready nor loading ends here with a retry, and a way back so that a lasting
  // failure doesn't trap the player.
  return (
    <View style={styles.centred}>
      {load.is === 'loading' ? (
        <Home.Wait />
      ) : (
        <>
          <Home.Button look="soft" label="重新加载" onPress={reload} />
          <Home.Button look="word" label={BACK} onPress={leave} />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20 },
});
