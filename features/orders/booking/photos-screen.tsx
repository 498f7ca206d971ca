import { useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { Dark } from '@/ui/kits';
import { DarkPage } from '@/ui/page/dark-page';
import { PAGE_WIDE_BREAKPOINT } from '@/ui/page/page-metrics';
import { PageState } from '@/ui/page/page-state';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';

import { Waiting } from '../kit/waiting';
import { PhotoGrid } from './photo-grid';
import { askPhotos } from './service-info';

export function HomePhotosScreen() {
  const gameId = getParamText(useLocalSearchParams().gameId);
  const { bottom } = useSafeAreaInsets();
  const columns = useWindowDimensions().width >= PAGE_WIDE_BREAKPOINT ? 4 : 2;
  const [load, loader] = useLoader<string[]>();

  const loadPhotos = useCallback(
    () => void loader.load('first', async () => (gameId ? askPhotos(gameId) : []), { drop: 'now' }),
    [gameId, loader],
  );
  useEffect(() => loadPhotos(), [loadPhotos]);

  return (
    <DarkPage>
      <ResponsiveScreen contentStyle={{ paddingBottom: bottom + 24 }}>
        {load.is !== 'ready' ? (
          <Waiting load={load} loading="正在加载相册" failed="相册加载失败" onRetry={loadPhotos} />
        ) : load.data.length > 0 ? (
          <PhotoGrid photos={load.data} columns={columns} />
        ) : (
          <PageState is="empty" kit={Dark} icon="images-outline" text={gameId ? '暂无相册' : '相册不存在'} />
        )}
      </ResponsiveScreen>
    </DarkPage>
  );
}
