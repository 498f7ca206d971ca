import { type ReactNode, useEffect, useRef } from 'react';
import {
  type LayoutChangeEvent,
  Pressable,
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
  useWindowDimensions,
} from 'react-native';

import { FittedText } from '../fitted-text';

export type Tab<Key> = {
  key: Key;
  label: string;
  accessibilityLabel?: string;
  /** Before the label. */
  icon?: ReactNode;
  disabled?: boolean;
};

/** A style sheet with these names; what is "selected" or "pressed" is added to the plain style. */
type TabLook = {
  row?: StyleProp<ViewStyle>;
  tab?: StyleProp<ViewStyle>;
  selectedTab?: StyleProp<ViewStyle>;
  pressedTab?: StyleProp<ViewStyle>;
  /** Of one that is disabled by itself, not with its row. */
  disabledTab?: StyleProp<ViewStyle>;
  label?: StyleProp<TextStyle>;
  selectedLabel?: StyleProp<TextStyle>;
  /** A line or dot after the label. */
  mark?: StyleProp<ViewStyle>;
  selectedMark?: StyleProp<ViewStyle>;
};

type TabRowProps<Key> = {
  tabs: readonly Tab<Key>[];
  selected: Key;
  look: TabLook;
  disabled?: boolean;
  /** Told of a press on the selected tab too. */
  onSelect: (key: Key) => void;
};

/** Tabs that share the width of their row. */
export function TabRow<Key extends string | number>({ tabs, ...row }: TabRowProps<Key>) {
  return (
    <View accessibilityRole="tablist" style={[styles.row, row.look.row]}>
      {tabs.map((tab) => (
        <TabButton key={tab.key} tab={tab} {...row} />
      ))}
    </View>
  );
}

/** How much of the tab before the selected one stays in sight. */
const PEEK = 12;

type TabStripProps<Key> = TabRowProps<Key> & {
  /** Of the window that the row scrolls in. */
  style?: StyleProp<ViewStyle>;
};

/** More tabs than fit: the row scrolls, and brings the selected one into sight. */
export function TabStrip<Key extends string | number>({ tabs, style, ...row }: TabStripProps<Key>) {
  const { selected, look } = row;
  const { width } = useWindowDimensions();
  const strip = useRef<ScrollViewInstance>(null);
  const lefts = useRef(new Map<Key, number>());

  const reveal = (key: Key, animated: boolean) => {
    const left = lefts.current.get(key);
    if (left !== undefined) strip.current?.scrollTo({ x: Math.max(0, left - PEEK), animated });
  };

  const place = (key: Key) => (event: LayoutChangeEvent) => {
    lefts.current.set(key, event.nativeEvent.layout.x);
    if (key === selected) reveal(key, false);
  };

  useEffect(() => reveal(selected, true), [selected, width]);

  return (
    <ScrollView
      ref={strip}
      horizontal
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      style={[styles.strip, style]}
      contentContainerStyle={look.row}
    >
      {tabs.map((tab) => (
        <TabButton key={tab.key} tab={tab} {...row} onLayout={place(tab.key)} />
      ))}
    </ScrollView>
  );
}

type TabButtonProps<Key> = Omit<TabRowProps<Key>, 'tabs'> & {
  tab: Tab<Key>;
  onLayout?: (event: LayoutChangeEvent) => void;
};

function TabButton<Key>({ tab, selected, look, disabled, onSelect, onLayout }: TabButtonProps<Key>) {
  const isSelected = tab.key === selected;
  const mark = isSelected && look.selectedMark ? [look.mark, look.selectedMark] : look.mark;
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={tab.accessibilityLabel}
      aria-selected={isSelected}
      disabled={disabled || tab.disabled}
      style={({ pressed }) => [
        look.tab,
        isSelected && look.selectedTab,
        pressed && look.pressedTab,
        tab.disabled && look.disabledTab,
      ]}
      onLayout={onLayout}
      onPress={() => onSelect(tab.key)}
    >
      {tab.icon}
      <FittedText minimumFontScale={0.65} style={[look.label, isSelected && look.selectedLabel]}>
        {tab.label}
      </FittedText>
      {!!mark && <View style={mark} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  strip: { flexGrow: 0 },
});
