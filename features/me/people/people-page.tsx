import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { Href } from 'expo-router';
import { type ComponentProps, type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keysOf } from '@/core/loading/rows';
import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { Picture } from '@/ui/media/picture';
import { DarkPage } from '@/ui/page/dark-page';
import { Text } from '@/ui/text';

import { darkStyles } from '../kit/dark-look';
import { MineHeader } from '../mine-header';

type PeoplePageProps<T> = Omit<ComponentProps<typeof AppList<T>>, 'data'> & {
  title: string;
  above?: Href;
  rows: T[];
  /** In the place of rows. */
  empty: ReactNode;
};

/** A header over a list of people; what it loads, and when, is the screen's own. */
export function PeoplePage<T extends { id: string }>({ title, above, rows, empty, ...list }: PeoplePageProps<T>) {
  const { bottom } = useSafeAreaInsets();
  const keys = useMemo(() => keysOf(rows, ({ id }) => id || 'user'), [rows]);
  return (
    <DarkPage>
      <MineHeader title={title} above={above} />
      <View style={[darkStyles.column, darkStyles.fill]}>
        <AppList
          {...list}
          data={rows}
          keyExtractor={(_, index) => keys[index]!}
          ItemSeparatorComponent={Gap}
          ListEmptyComponent={<View style={styles.empty}>{empty}</View>}
          contentContainerStyle={{ paddingTop: 8, paddingHorizontal: 16, paddingBottom: bottom + 16 }}
        />
      </View>
    </DarkPage>
  );
}

const Gap = () => <View style={styles.gap} />;

export const EmptyGlyph = ({ name }: { name: MaterialIconName }) => (
  <MaterialCommunityIcons name={name} size={44} color={Dark.skin.muted} />
);

type PersonProps = { avatar: string; nickname: string; note: string; noteLines?: number };

/** The left of a `PersonRow`. */
export const Person = ({ avatar, nickname, note, noteLines = 1 }: PersonProps) => (
  <>
    <Picture
      source={avatar}
      standIn={<MaterialCommunityIcons name="account" size={28} color={Dark.skin.muted} />}
      style={styles.avatar}
    />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={darkStyles.title}>
        {nickname}
      </Text>
      {note !== '' && (
        <Text numberOfLines={noteLines} style={darkStyles.note}>
          {note}
        </Text>
      )}
    </View>
  </>
);

export const PersonRow = (props: ComponentProps<typeof Dark.Card>) => (
  <Dark.Card {...props} style={[darkStyles.row, styles.row]} />
);

const styles = StyleSheet.create({
  row: { gap: 10, padding: 12 },
  gap: { height: 10 },
  empty: { paddingTop: 140 },
  avatar: { width: 52, height: 52, borderRadius: 26, backgroundColor: Dark.skin.soft },
  texts: { flex: 1, minWidth: 0, gap: 3 },
});
