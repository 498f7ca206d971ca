/*
 * Holds the state of the whole tab and passes it down to the top bar, the search row and the list
 * of cards. Category and submitted search are stored per side, and the current side picks which
 * entry is used. Typed text lives apart from them and reaches a list only when it is submitted.
 * Going live and opening a card share one `opening`, so each can show its own progress.
 */
import { useDeferredValue, useState } from 'react';
import { Keyboard, StyleSheet, View, useWindowDimensions } from 'react-native';

import { ENTERTAINMENT_LAYOUT, ENTERTAINMENT_TABS } from '@/shell/tabs/voice-tab';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { useLateOpening } from '@/ui/page/use-late-opening';

import { useCategories } from './categories';
import { CategoryRail } from './category-rail';
import { EntertainmentDiscovery } from './discovery';
import { useGoLive } from './opening';
import { SideHeader } from './side-header';
import type { Side, SideTab } from './sides';
import { SearchRow, TopBar } from './top-bar';

/**
 * Starting value of both records and the value a closed search returns to. As it is shared,
 * updates must copy it and never write into it.
 */
const NONE: Record<Side, string> = { rooms: '', companions: '' };
const GO_LIVE = 'go-live';

/** The tab "娱乐": live rooms on one side, companions on the other. Each side keeps its category and its search. */
export function EntertainmentScreen() {
  const { inset, maxWidth } = ENTERTAINMENT_LAYOUT;
  const width = getPageContentWidth(useWindowDimensions().width, { horizontalInset: inset, maxWidth });
  const categories = useCategories();
  const [opening, open] = useLateOpening();
  const goLive = useGoLive();
  const [tab, setTab] = useState<SideTab>(ENTERTAINMENT_TABS[0]);
  const [selected, setSelected] = useState(NONE);
  const [searches, setSearches] = useState(NONE);
  const [isSearchOpen, setIsSearchOpen] = useState(false);
  const [input, setInput] = useState('');
  const side = tab.key;
  // The first tap on the tab is answered with the top bar; the list, which takes longer, follows in the next frame.
  const hasAnswered = useDeferredValue(true, false);

  // The field takes over the other side's submitted search; text typed but not submitted is lost.
  // With "ktv" submitted for rooms, going to companions and back shows "ktv" again.
  function switchTab(next: SideTab) {
    setTab(next);
    setInput(searches[next.key]);
  }

  // Clears the searches of both sides, whether it opens or closes the row. Otherwise a list could
  // stay filtered with no field in sight to explain it.
  function toggleSearch() {
    setIsSearchOpen(!isSearchOpen);
    setInput('');
    setSearches(NONE);
  }

  // Changes only the current side's entry. " ktv " is stored as "ktv", and blanks alone count as
  // no search.
  function submitSearch() {
    Keyboard.dismiss();
    setSearches({ ...searches, [side]: input.trim() });
  }

  // Built here, where the selection lives, but shown inside the list's header, so it scrolls away
  // with the cards.
  const rail = (
    <CategoryRail
      categories={categories[side]}
      selected={selected[side]}
      width={width}
      onSelect={(key) => setSelected({ ...selected, [side]: key })}
    />
  );

  return (
    <View style={styles.page}>
      <View style={{ width }}>
        <TopBar
          side={side}
          isSearchOpen={isSearchOpen}
          isGoingLive={opening === GO_LIVE}
          onSwitch={switchTab}
          onGoLive={() => open(GO_LIVE, goLive)}
          onToggleSearch={toggleSearch}
        />
        {isSearchOpen && <SearchRow side={side} value={input} onChangeText={setInput} onSubmit={submitSearch} />}
      </View>
      {hasAnswered && (
        <EntertainmentDiscovery
          tab={side}
          category={selected[side]}
          search={searches[side]}
          header={<SideHeader tab={tab} rail={rail} />}
          width={width}
          opening={opening}
          open={open}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center' },
});
