import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { ENTERTAINMENT_COLORS, ENTERTAINMENT_TABS } from '@/shell/tabs/voice-tab';
import { AppTextInput } from '@/ui/controls/text-input';
import { FittedText } from '@/ui/fitted-text';
import { Press } from '@/ui/skinned/press';
import { TEXT } from '@/ui/text-sizes';

import { Lobby } from './kit';
import { SIDES, type Side, type SideTab } from './sides';

const { primary, primaryStart, primaryEnd, secondary, surface, border, text } = ENTERTAINMENT_COLORS;

type TopBarProps = {
  side: Side;
  isSearchOpen: boolean;
  isGoingLive: boolean;
  onSwitch: (tab: SideTab) => void;
  onGoLive: () => void;
  onToggleSearch: () => void;
};

export function TopBar({ side, isSearchOpen, isGoingLive, onSwitch, onGoLive, onToggleSearch }: TopBarProps) {
  return (
    <View style={styles.bar}>
      <View accessibilityRole="tablist" style={styles.switch}>
        {ENTERTAINMENT_TABS.map((tab) => (
          <SideButton key={tab.key} tab={tab} isActive={tab.key === side} onPress={() => onSwitch(tab)} />
        ))}
      </View>
      {side === 'rooms' && (
        <Press
          accessibilityLabel="开播"
          aria-busy={isGoingLive}
          disabled={isGoingLive}
          style={[styles.button, styles.goLive]}
          onPress={onGoLive}
        >
          {isGoingLive ? (
            <Lobby.Wait />
          ) : (
            <>
              <MaterialCommunityIcons name="microphone" size={16} color={primary} />
              <FittedText style={styles.action}>开播</FittedText>
            </>
          )}
        </Press>
      )}
      <Press accessibilityLabel={isSearchOpen ? '关闭搜索' : '打开搜索'} style={styles.button} onPress={onToggleSearch}>
        <MaterialCommunityIcons name={isSearchOpen ? 'close' : 'magnify'} size={21} color={text} />
      </Press>
    </View>
  );
}

function SideButton({ tab, isActive, onPress }: { tab: SideTab; isActive: boolean; onPress: () => void }) {
  const color = isActive ? '#FFFFFF' : secondary;
  return (
    <Press
      accessibilityRole="tab"
      accessibilityLabel={tab.title}
      aria-selected={isActive}
      style={styles.shrinking}
      onPress={onPress}
    >
      <LinearGradient
        colors={isActive ? [primaryStart, primaryEnd] : [surface, surface]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.side}
      >
        <MaterialCommunityIcons name={tab.icon} size={17} color={color} />
        <FittedText minimumFontScale={0.7} style={[styles.sideTitle, { color }]}>
          {tab.title}
        </FittedText>
      </LinearGradient>
    </Press>
  );
}

type SearchRowProps = { side: Side; value: string; onChangeText: (text: string) => void; onSubmit: () => void };

export const SearchRow = ({ side, value, onChangeText, onSubmit }: SearchRowProps) => (
  <View style={styles.search}>
    <MaterialCommunityIcons name="magnify" size={18} color={secondary} />
    <AppTextInput
      autoFocus
      accessibilityLabel={SIDES[side].searchLabel}
      placeholder={SIDES[side].searchPlaceholder}
      placeholderTextColor={secondary}
      returnKeyType="search"
      value={value}
      style={styles.input}
      onChangeText={onChangeText}
      onSubmitEditing={onSubmit}
    />
    <Lobby.Button look="word" label="搜索" onPress={onSubmit} />
  </View>
);

const pill = {
  flexDirection: 'row',
  alignItems: 'center',
  borderWidth: 1,
  borderColor: border,
  borderRadius: 20,
  backgroundColor: surface,
} as const;

const styles = StyleSheet.create({
  bar: { height: 58, flexDirection: 'row', alignItems: 'center', gap: 6 },
  // A very narrow window shrinks the titles, not the buttons beside them.
  shrinking: { flexShrink: 1, minWidth: 0 },
  switch: { ...pill, flexShrink: 1, minWidth: 0, marginRight: 'auto', padding: 2 },
  side: { height: 34, flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 10, borderRadius: 17 },
  sideTitle: { ...TEXT.body, flexShrink: 1, fontWeight: '800' },
  button: { ...pill, width: 38, height: 38, justifyContent: 'center' },
  goLive: { width: 68, gap: 1 },
  action: { ...TEXT.body, flexShrink: 1, color: primary, fontWeight: '800' },
  search: { ...pill, height: 40, gap: 8, marginBottom: 10, paddingHorizontal: 14 },
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, color: text, fontSize: 14 },
});
