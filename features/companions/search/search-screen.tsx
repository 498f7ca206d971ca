import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { listOf } from '@/core/api/readers';
import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { useStore } from '@/core/store';
import { SearchBar } from '@/ui/controls/search-bar';
import { Home } from '@/ui/kits';
import { PageState } from '@/ui/page/page-state';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { searchHomeUsers } from '../api';
import { openSearchHistory } from './history';
import { type HomeSearchUser, SearchResultCard, readSearchUser } from './result-card';

export function HomeSearchScreen() {
  const [history] = useState(() => openSearchHistory());
  const keywords = useStore(history.keywords);
  const [input, setInput] = useState('');
  const [lastKeyword, setLastKeyword] = useState('');
  const [load, loader] = useLoader<HomeSearchUser[]>();
  /** The load that was on show when a blank input was sent: the hint goes with it. */
  const [blankAt, setBlankAt] = useState<typeof load>();

  function search(keys: string) {
    const ask = async () => listOf(readSearchUser)(await searchHomeUsers({ keys, page: 1 }));
    return loader.load('first', ask, { drop: 'now' });
  }

  function runSearch(text: string, { clearInput = false } = {}) {
    const keys = text.trim();
    if (!keys) return setBlankAt(load);
    setInput(clearInput ? '' : keys);
    setLastKeyword(keys);
    void history.rememberSearchKeyword(keys);
    void search(keys);
  }
  useRefreshOnFocus(async () => !lastKeyword || search(lastKeyword));

  return (
    <LinearGradient colors={[HOME_COLORS.background, HOME_COLORS.backgroundEnd]} style={styles.page}>
      <ResponsiveScreen keyboardShouldPersistTaps="handled">
        <SearchBar
          kit={Home}
          placeholder="输入Talvo号或昵称"
          submitText="搜 索"
          submitLabel="搜索"
          value={input}
          onChangeText={setInput}
          onSubmit={() => runSearch(input, { clearInput: true })}
        />
        <History keywords={keywords} onPick={runSearch} onClear={history.clearSearchHistory} />
        <View style={styles.results}>
          <Results
            load={lastKeyword ? load : null}
            wasBlank={blankAt === load}
            onRetry={() => runSearch(lastKeyword)}
          />
        </View>
      </ResponsiveScreen>
    </LinearGradient>
  );
}

type HistoryProps = { keywords: string[]; onPick: (keyword: string) => void; onClear: () => void };

const History = ({ keywords, onPick, onClear }: HistoryProps) => (
  <>
    <View style={styles.historyHead}>
      <View style={styles.historyTitle}>
        <Home.Heading text="搜索记录" />
      </View>
      {keywords.length > 0 && <Home.Button look="word" icon="trash-can-outline" label="删除" onPress={onClear} />}
    </View>
    <View style={styles.chips}>
      {keywords.map((keyword, index) => (
        <Press key={index} style={styles.chip} onPress={() => onPick(keyword)}>
          <Text numberOfLines={1} style={styles.keyword}>
            {keyword}
          </Text>
        </Press>
      ))}
    </View>
  </>
);

type ResultsProps = {
  /** Null before the first search. */
  load: Load<HomeSearchUser[]> | null;
  wasBlank: boolean;
  onRetry: () => void;
};

function Results({ load, wasBlank, onRetry }: ResultsProps) {
  if (load?.is === 'loading') return <PageState is="loading" kit={Home} text="搜索中" />;
  if (load?.is === 'ready' && load.data.length > 0) {
    const keys = keysOf(load.data, ({ id }) => id);
    return load.data.map((user, index) => <SearchResultCard key={keys[index]} user={user} />);
  }
  if (wasBlank) return <PageState is="empty" kit={Home} icon="create-outline" text="写点啥呗" />;
  if (load?.is === 'failed') {
    const text = errorText(load.error, '搜索失败');
    return <PageState is="failed" kit={Home} text={text} actionLabel="重试" onActionPress={onRetry} />;
  }
  return load && <PageState is="empty" kit={Home} icon="search-outline" text="暂无搜索结果" />;
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  historyHead: { flexDirection: 'row', alignItems: 'center', marginTop: 20, marginBottom: 10 },
  historyTitle: { flex: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    maxWidth: '100%',
    paddingVertical: 9,
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: HOME_COLORS.surface,
  },
  keyword: { ...TEXT.small, color: HOME_COLORS.secondary },
  results: { gap: 10, marginTop: 18 },
});
