/*
 * Shows a tournament's photos as a masonry wall that grows page by page and opens a full-size
 * viewer on a press. The first load and each refresh fetch the tournament's details together with
 * page one; later pages fetch photos only. The loader holds the photos, while the header info and
 * the viewer's state are kept beside it. A link without a tournament id gets a plain page that
 * requests nothing.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { errorText } from '@/core/errors';
import { type Load, lastFailure, runningStep } from '@/core/loading/loader';
import { appendPage } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { BackToTopButton } from '@/ui/list/back-to-top-button';
import { AppList, type AppListRef, scrollToTop } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { ImagePreviewModal } from '@/ui/media/image-preview';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { PageState } from '@/ui/page/page-state';

import { getTournamentDetail, getTournamentPhotos } from '../api';
import type { TournamentPhoto } from '../records';
import { TournamentState } from '../tournament-state';
import { getPhotoColumns } from './photo-rules';
import { PhotoTile } from './photo-tile';
import { PhotoWallHeader, type PhotoWallInfo } from './photo-wall-header';

/**
 * The service's reply reduced to what the wall uses; `page` is the last page held, from which the
 * next one is counted.
 */
type Photos = { rows: TournamentPhoto[]; page: number; total: number; hasMore: boolean };

const PAGE_SIZE = 20;
const INSET = 8;
const NO_ROWS: TournamentPhoto[] = [];
/**
 * Index -1 stands for no photo chosen. As one shared object, setting it again while the viewer is
 * closed changes no state.
 */
const CLOSED = { index: -1, photos: NO_ROWS };

const idOf = (photo: TournamentPhoto) => photo.id;

const failureText = (error: unknown) => errorText(error, '赛事照片墙加载失败');

export function EventPhotosScreen() {
  const { comp_id, tournamentId } = useLocalSearchParams<Record<string, string | string[]>>();
  // Either parameter may carry the id; `comp_id` wins when both are filled.
  const id = getParamText(comp_id) || getParamText(tournamentId);
  // Nothing of one tournament may stay on show for another.
  return id ? <PhotoWall key={id} compId={id} /> : <NoPhotoWall />;
}

function PhotoWall({ compId }: { compId: string }) {
  const router = useRouter();
  // The columns are chosen from this content width, not from the window's: three from 620, four
  // from 980.
  const width = getPageContentWidth(useWindowDimensions().width, { horizontalInset: INSET });
  const list = useRef<AppListRef<TournamentPhoto>>(null);
  const [load, loader] = useLoader<Photos>();
  // Apart from the photos, because it outlives their failure.
  const [info, setInfo] = useState<PhotoWallInfo>({});
  // Holds the index together with the rows it counts in. The viewer's urls are mapped from all
  // those rows without filtering, so index 5 on the wall is also index 5 in the viewer.
  const [preview, setPreview] = useState(CLOSED);

  const askPhotos = useCallback(
    (page: number) =>
      async (signal: AbortSignal): Promise<Photos> => {
        const reply = await getTournamentPhotos({ comp_id: compId, page, limit: PAGE_SIZE }, { signal });
        // When the reply names no current page, or 0, the page asked for is kept. Asking for page
        // 3 and getting 0 back still stores 3, so the next request is for page 4.
        return { rows: reply.list, page: reply.current_page || page, total: reply.total, hasMore: reply.has_more };
      },
    [compId],
  );

  const reload = useCallback(
    (step: 'first' | 'refresh') => {
      // Both requests start together and share the signal. If either fails, the whole load fails
      // and `setInfo` isn't reached, so the header keeps what it had.
      const ask = async (signal: AbortSignal) => {
        const [detail, photos] = await Promise.all([
          getTournamentDetail({ comp_id: compId, view: 'summary' }, { signal }),
          askPhotos(1)(signal),
        ]);
        // Set only after both replies are in, so the header's details and page one come from the
        // same load.
        setInfo(detail.info);
        return photos;
      };
      void loader.load(step, ask, { drop: 'if it fails' });
    },
    [askPhotos, compId, loader],
  );
  // `reload` changes only with the tournament or the loader, so this loads once for each wall. The
  // braces-free arrow is fine for an effect, as `reload` returns nothing to clean up.
  useEffect(() => reload('first'), [reload]);

  const handleRefresh = () => {
    // A pull while another load runs is dropped, so it can't replace the first load or a page on
    // its way.
    if (!loader.busy) reload('refresh');
  };
  const handleLoadMore = () => {
    // Does nothing before the first answer or once the service has said that there are no more
    // photos.
    if (load.is === 'ready' && load.data.hasMore) void loader.more(askPhotos(load.data.page + 1), appendPage);
  };
  const handleBackPress = () => goBack(router, '/events');
  const handleBackTopPress = () => scrollToTop(list.current);

  // `rows` keeps its identity until the loaded data changes, and the keys and the press handler
  // depend on it. Opening or closing the viewer therefore hands the memoised tiles the same props,
  // and they aren't drawn again.
  const rows = load.is === 'ready' ? load.data.rows : NO_ROWS;
  const keys = useMemo(() => keysOf(rows, idOf), [rows]);
  // Puts the index and the photos back together, so the viewer lets go of the rows it was holding.
  const close = () => setPreview(CLOSED);
  // The pictures of that moment: a page that comes later must not turn the viewer back.
  const handlePhotoPress = useCallback((index: number) => setPreview({ index, photos: rows }), [rows]);

  return (
    <View style={styles.page}>
      <View style={[styles.wall, { width }]}>
        <AppList
          ref={list}
          masonry
          numColumns={getPhotoColumns(width)}
          data={rows}
          keyExtractor={(_, index) => keys[index]!}
          renderItem={({ item, index }) => <PhotoTile index={index} item={item} onPress={handlePhotoPress} />}
          contentContainerStyle={styles.content}
          refreshing={runningStep(load) === 'refresh'}
          onRefresh={handleRefresh}
          onEndReachedThreshold={0.4}
          onEndReached={handleLoadMore}
          header={
            <PhotoWallHeader
              info={info}
              total={load.is === 'ready' ? load.data.total : null}
              onBackPress={handleBackPress}
            />
          }
          ListEmptyComponent={<PhotoListEmpty load={load} onRetry={() => reload('first')} />}
          footer={rows.length > 0 ? <PhotoListFooter load={load} /> : null}
        />
      </View>
      <BackToTopButton onPress={handleBackTopPress} />
      <ImagePreviewModal
        imageUrls={preview.photos.map(({ url }) => url)}
        initialIndex={preview.index}
        onClose={close}
      />
    </View>
  );
}

/**
 * Reuses the wall's header with empty info and a total of 0, so the way back and the title stay
 * where they are on a real wall.
 */
function NoPhotoWall() {
  const router = useRouter();
  const width = getPageContentWidth(useWindowDimensions().width, { horizontalInset: INSET });
  return (
    <View style={styles.page}>
      <View style={[styles.content, { width }]}>
        <PhotoWallHeader info={{}} total={0} onBackPress={() => goBack(router, '/events')} />
        <TournamentState icon="image-multiple-outline" title="照片墙不存在" style={styles.state} />
      </View>
    </View>
  );
}

function PhotoListEmpty({ load, onRetry }: { load: Load<Photos>; onRetry: () => void }) {
  const failure = lastFailure(load);
  // A running load is looked at first, so a retry shows the loading state and not the failure it
  // is meant to mend. The text for an empty wall needs both checks to have passed.
  if (runningStep(load)) return <PageState is="loading" kit={Dark} text="正在加载赛事照片" />;
  if (!failure) return <TournamentState icon="image-multiple-outline" title="暂无赛事照片" style={styles.state} />;
  return (
    <TournamentState
      icon="alert-circle-outline"
      title={failureText(failure.error)}
      actionLabel="重新加载"
      onActionPress={onRetry}
      style={styles.state}
    />
  );
}

/** After a failed page the next reach of the end asks for it again. */
function PhotoListFooter({ load }: { load: Load<Photos> }) {
  // Rows exist only in a ready load, so with the caller's own check this mainly narrows the type
  // for the lines below.
  if (load.is !== 'ready') return null;
  if (load.running === 'more') return <ListStatus is="loading" text="正在加载更多照片" />;
  // Only a failed further page is told here. With a failure of another step the footer goes on to
  // the last line.
  if (load.failed?.step === 'more') return <ListStatus is="failed" text={failureText(load.failed.error)} />;
  // Nothing is drawn while more photos remain, and the end is announced only when the service
  // reports none left.
  return load.data.hasMore ? null : <ListStatus is="end" text="已加载全部照片" />;
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', backgroundColor: '#050A18' },
  wall: { flex: 1 },
  content: { paddingTop: 8, paddingBottom: 108 },
  state: { marginHorizontal: 4, minHeight: 180 },
});
