import { useMemo } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { Dark } from '@/ui/kits';
import { RowPicture } from '@/ui/list/row-picture';
import { Pager } from '@/ui/media/pager';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { type Game, IN_A_ROW, buildGamePages } from './rules';

const GAP = 8;

function openRecord({ id, title }: Game) {
  if (id) openRoute({ pathname: '/events/my/game-record', params: { music_id: id, gameTitle: title } });
}

export function GamePager({ games }: { games: Game[] }) {
  const width = Math.max(useWindowDimensions().width - 64, 0);
  // Rounded down, or the fourth tile of a row may fall into the next.
  const tileWidth = Math.floor((width - (IN_A_ROW - 1) * GAP) / IN_A_ROW);
  const pages = useMemo(() => buildGamePages(games), [games]);

  const renderPage = (page: Game[]) => (
    <View style={[styles.page, { width }]}>
      {keysOf(page, ({ id }) => id).map((key, place) => (
        <GameTile key={key} game={page[place]!} width={tileWidth} />
      ))}
    </View>
  );
  return (
    <View style={[styles.frame, { width }]}>
      <Pager items={pages} idOf={([first]) => first?.id} renderSlide={renderPage} width={width} look={styles} />
    </View>
  );
}

const GameTile = ({ game, width }: { game: Game; width: number }) => (
  <Press accessibilityLabel={`${game.title}游戏详情`} style={[styles.tile, { width }]} onPress={() => openRecord(game)}>
    <RowPicture source={game.image} contentFit="contain" style={styles.picture} />
    <Text numberOfLines={1} style={styles.title}>
      {game.title}
    </Text>
  </Press>
);

const styles = StyleSheet.create({
  frame: { alignSelf: 'center' },
  page: { flexDirection: 'row', flexWrap: 'wrap', alignContent: 'flex-start', gap: GAP },
  dots: { position: 'relative', bottom: 0, marginTop: 10 },
  currentDot: { backgroundColor: Dark.skin.onSoft },
  tile: { alignItems: 'center', gap: 6, paddingVertical: 4 },
  picture: { width: 56, height: 56, borderRadius: 14 },
  title: { ...TEXT.note, color: Dark.skin.muted },
});
