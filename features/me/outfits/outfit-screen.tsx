/*
 * The page for browsing outfits in the shop and in the user's own bag. useOutfits owns the loaded
 * data, the selection and the calls; the screen lays them out as category tabs, a two-column grid,
 * a round button and the action sheet. A tapped card goes to select, which opens the sheet, while
 * tabs and the round button go through show, which changes the shelf and loads it.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keysOf } from '@/core/loading/rows';
import { TabRow } from '@/ui/controls/tab-row';
import { Dark } from '@/ui/kits';
import { AppList, type AppListRef } from '@/ui/list/list';
import { DarkPage } from '@/ui/page/dark-page';
import { PageState } from '@/ui/page/page-state';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { CHOSEN, darkStyles } from '../kit/dark-look';
import { MineHeader } from '../mine-header';
import type { OutfitItem } from '../records';
import { OutfitActionSheet } from './outfit-action-sheet';
import { OutfitCard } from './outfit-card';
import { useOutfits } from './use-outfits';

/**
 * For each mode, the text of an empty grid and the round button, which names the mode it leads to:
 * in the shop it reads 背包 and switches to "bag".
 */
const MODES = {
  shop: { empty: '暂无装扮', other: 'bag', icon: 'bag-personal-outline', text: '背包', label: '打开背包' },
  bag: { empty: '背包暂无装扮', other: 'shop', icon: 'storefront-outline', text: '商城', label: '返回商城' },
} as const;

type Outfits = ReturnType<typeof useOutfits>;

export function MineOutfitScreen() {
  const { bottom } = useSafeAreaInsets();
  const outfits = useOutfits();
  const { mode, position, items, avatar, select, show } = outfits;
  const grid = useRef<AppListRef<OutfitItem>>(null);
  // A row whose id is empty or 0 falls back on its type, as in "type-2". The keys are made for the
  // whole list at once and looked up by index, so they must be renewed together with items.
  const keys = useMemo(() => keysOf(items, ({ id, type }) => id || `type-${type}`), [items]);
  const { other, icon, text, label } = MODES[mode];

  function selectCategory(next: number) {
    // Without this, a tap on the current tab would clear the selection and load the same shelf
    // again.
    if (next === position) return;
    // The list stays mounted when the category changes, so its offset is reset by hand; otherwise
    // the new rows could open scrolled down as far as the old ones.
    grid.current?.scrollToOffset({ offset: 0, animated: false });
    void show({ position: next });
  }

  return (
    <DarkPage>
      <MineHeader title="我的装扮" />
      <View style={[darkStyles.column, darkStyles.fill]}>
        <View style={styles.tabs}>
          {outfits.categories.length > 0 && (
            <TabRow
              tabs={outfits.categories.map(({ name }, key) => ({ key, label: name }))}
              selected={position}
              look={Dark.tabs.pill}
              onSelect={selectCategory}
            />
          )}
        </View>
        <AppList
          ref={grid}
          data={items}
          numColumns={2}
          keyExtractor={(_, index) => keys[index]!}
          renderItem={({ item }) => <OutfitCard item={item} mode={mode} avatar={avatar} onPress={select} />}
          ListEmptyComponent={<StateCard {...outfits} />}
          // Another category has some of the same rows, at other places: following them would leave the top.
          maintainVisibleContentPosition={{ disabled: true }}
          contentContainerStyle={{ paddingHorizontal: 10, paddingBottom: bottom + 100 }}
          refreshing={outfits.running === 'refresh'}
          onRefresh={outfits.refresh}
        />
        <Press
          accessibilityLabel={label}
          style={[darkStyles.centred, styles.switch, { bottom: bottom + 24 }]}
          onPress={() => show({ mode: other })}
        >
          <MaterialCommunityIcons name={icon} size={23} color="#FFFFFF" />
          <Text style={styles.switchText}>{text}</Text>
        </Press>
      </View>
      <OutfitActionSheet
        item={outfits.selected}
        mode={mode}
        balance={outfits.money}
        avatar={avatar}
        error={outfits.actionError}
        isSubmitting={outfits.isSubmitting}
        onClose={outfits.close}
        onConfirm={outfits.confirm}
      />
    </DarkPage>
  );
}

/**
 * Stands in the grid when there are no rows, which includes a failed load, since useOutfits then
 * gives an empty list. Running is asked first, so a retry shows loading instead of the old error.
 * The retry label is there only with an error.
 */
const StateCard = ({ mode, running, loadError, refresh }: Outfits) => (
  <Dark.Card style={styles.state}>
    {running ? (
      <PageState is="loading" kit={Dark} text="正在加载" />
    ) : (
      <PageState
        is={loadError ? 'failed' : 'empty'}
        kit={Dark}
        icon={<MaterialCommunityIcons name="hanger" size={44} color={Dark.skin.onSoft} />}
        text={loadError || MODES[mode].empty}
        actionLabel={loadError && '重试'}
        onActionPress={refresh}
      />
    )}
  </Dark.Card>
);

const styles = StyleSheet.create({
  // Of one height with and without categories, so that nothing moves when they come.
  tabs: { height: 44, marginHorizontal: 16, marginBottom: 8 },
  state: { minHeight: 220, justifyContent: 'center', margin: 6 },
  switch: {
    position: 'absolute',
    right: 18,
    width: 62,
    height: 62,
    borderRadius: 31,
    backgroundColor: CHOSEN,
    boxShadow: '0 6px 18px rgba(0, 0, 0, 0.5)',
  },
  switchText: { ...TEXT.note, color: '#FFFFFF', fontWeight: '700' },
});
