/*
 * Draws the categories as a row of tabs that scrolls sideways, sized from the width it is given.
 * The chosen key belongs to the parent: a press reports its key and moves the rail, while a choice
 * changed from outside only moves the highlight. The rail also goes to the chosen chip when its
 * content changes size, as when loaded categories take the place of the first ones.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, useWindowDimensions } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { ENTERTAINMENT_COLORS, ENTERTAINMENT_LAYOUT } from '@/shell/tabs/voice-tab';
import { FittedText } from '@/ui/fitted-text';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { TEXT } from '@/ui/text-sizes';

import { type Category, getCategoryVisual } from './categories';

const { categoryGap, categoryHeight, categoryWidth, compactWidth, radius } = ENTERTAINMENT_LAYOUT;
/**
 * An odd number, so that a chip can stand in the middle with two on either side.
 */
const IN_SIGHT = 5;

type CategoryRailProps = { categories: Category[]; selected: string; width: number; onSelect: (key: string) => void };

export function CategoryRail({ categories, selected, width, onSelect }: CategoryRailProps) {
  const rail = useRef<ScrollViewInstance>(null);
  const isCompact = useWindowDimensions().width < compactWidth;
  // Four gaps lie between five chips: a width of 360 with gaps of 8 would give (360 - 32) / 5 =
  // 65.6. If that is less than `categoryWidth`, the chips keep that width and fewer than five fit.
  const chipWidth = Math.max(categoryWidth, (width - (IN_SIGHT - 1) * categoryGap) / IN_SIGHT);
  const keys = keysOf(categories, ({ key }) => key);

  /** Five chips fill the rail exactly; bringing the chosen one to the middle shows that there are more. */
  function centre(chosen: string, animated: boolean) {
    // The chip at index 4 has two chips scrolled away before it and so stands in the middle of 2
    // to 6. Indexes 0 to 2 give -2 to 0, and a key that is not found gives -3; the rail then goes
    // to its start.
    const chipsBefore = categories.findIndex(({ key }) => key === chosen) - (IN_SIGHT - 1) / 2;
    rail.current?.scrollTo({ x: Math.max(0, chipsBefore) * (chipWidth + categoryGap), animated });
  }

  // The first layout also counts as a change of content size, and that scroll is not animated, so
  // the rail opens in its place. `handled` lets a chip take the tap while the keyboard is up.
  return (
    <ScrollView
      ref={rail}
      horizontal
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.rail}
      onContentSizeChange={() => centre(selected, false)}
    >
      {categories.map(({ key, title, image }, index) => {
        // Goes by the title, not the key. The picture of the visual comes before the category's
        // own, and the icon stands in for both.
        const visual = getCategoryVisual(title);
        const isSelected = key === selected;
        return (
          <Press
            key={keys[index]}
            accessibilityRole="tab"
            accessibilityLabel={title}
            aria-selected={isSelected}
            style={[
              styles.chip,
              { width: chipWidth, backgroundColor: visual.background },
              isSelected && styles.selected,
            ]}
            onPress={() => {
              // `selected` still holds the old key until the parent renders again, so `centre` is
              // given the pressed one.
              onSelect(key);
              centre(key, true);
            }}
          >
            <Picture
              source={visual.image ?? image}
              transition={0}
              standIn={<MaterialCommunityIcons name={visual.icon} size={26} color={visual.color} />}
              style={styles.picture}
            />
            <FittedText
              minimumFontScale={0.8}
              style={[styles.title, isCompact && styles.compactTitle, isSelected && styles.selectedTitle]}
            >
              {title}
            </FittedText>
            <FittedText minimumFontScale={0.8} style={styles.subtitle}>
              {visual.subtitle}
            </FittedText>
          </Press>
        );
      })}
    </ScrollView>
  );
}

/**
 * Each chip has its border from the start, in the surface colour until it is chosen, so that
 * choosing changes a colour and does not shift the content by 1.5.
 */
const styles = StyleSheet.create({
  rail: { gap: categoryGap },
  chip: {
    height: categoryHeight,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: ENTERTAINMENT_COLORS.surface,
    borderRadius: radius,
  },
  selected: { borderColor: ENTERTAINMENT_COLORS.primaryStart },
  picture: { width: 32, height: 32, marginBottom: 2, borderRadius: 7 },
  title: { ...TEXT.caption, color: ENTERTAINMENT_COLORS.text, fontWeight: '700' },
  compactTitle: { fontSize: 10 },
  selectedTitle: { color: ENTERTAINMENT_COLORS.primary },
  subtitle: { ...TEXT.tiny, color: ENTERTAINMENT_COLORS.secondary },
});
