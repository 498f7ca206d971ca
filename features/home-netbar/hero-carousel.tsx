/*
 * Turns the banner list of the home data into a framed, self-advancing pager. The list is read
 * leniently: entries without a picture are dropped, and anything that is not a list counts as
 * empty. With no slides left, the same frame holds an icon and a text that tell loading from
 * having nothing to show.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { asRecord, asText } from '@/core/api/readers';
import { Pager } from '@/ui/media/pager';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, HOME_LAYOUT, type Variant } from '@/ui/tokens';

type HomeHeroCarouselProps = {
  homeData?: { swiperList?: unknown } | null;
  loading?: boolean;
  /** Of one slide. */
  width: number;
  appearance?: Variant;
};

const ADVANCE_MS = 3500;
const BORDER = 1;

const COLORS = {
  light: { ground: '#E9E4FB', border: HOME_COLORS.border, icon: HOME_COLORS.primaryEnd, text: HOME_COLORS.secondary },
  dark: { ground: '#12183A', border: 'rgba(150, 110, 255, 0.36)', icon: '#A875FF', text: '#B9B5D6' },
};

/**
 * Trimming makes a picture of mere blanks count as none, so the filter in `readSlides` drops it.
 */
const getRemoteImageUrl = (entry: unknown) => asText(asRecord(entry)?.image).trim();

function readSlides(list: unknown) {
  if (!Array.isArray(list)) return [];
  // The fallback id uses the place in the full list, before the filter: if the second of three
  // entries without ids has no picture, the others are `remote-0` and `remote-2`.
  return list
    .map((entry, place) => ({ id: asText(asRecord(entry)?.id) || `remote-${place}`, image: getRemoteImageUrl(entry) }))
    .filter(({ image }) => image !== '');
}

/** Banners that page by themselves. They are pictures only: a press does nothing. */
export const HomeHeroCarousel = memo(function HomeHeroCarousel(props: HomeHeroCarouselProps) {
  const { homeData, loading = false, width, appearance = 'dark' } = props;
  const slides = readSlides(homeData?.swiperList);
  const colors = COLORS[appearance];
  const height = width / HOME_LAYOUT.heroAspectRatio;
  // React Native draws a border inside the box, so a slide 320 wide needs a frame of 322 to stay
  // uncovered at the sides. The light look adds the same 2 to the height.
  const size = { maxWidth: width + 2 * BORDER, height: height + (appearance === 'light' ? 2 * BORDER : 0) };
  const icon = (name: 'image-outline' | 'calendar-outline') => <Ionicons name={name} size={34} color={colors.icon} />;

  return (
    <View style={[styles.frame, size, { borderColor: colors.border, backgroundColor: colors.ground }]}>
      {slides.length > 0 ? (
        <View style={{ width, height }}>
          <Pager
            items={slides}
            idOf={(slide) => slide.id}
            renderSlide={({ image }) => (
              <Picture source={image} standIn={icon('image-outline')} style={{ width, height }} />
            )}
            width={width}
            advanceMs={ADVANCE_MS}
          />
        </View>
      ) : (
        <>
          {icon(loading ? 'image-outline' : 'calendar-outline')}
          <Text style={[styles.text, { color: colors.text }]}>{loading ? '活动加载中' : '暂无活动'}</Text>
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  frame: {
    width: '100%',
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    overflow: 'hidden',
    borderWidth: BORDER,
    borderRadius: HOME_LAYOUT.radius,
  },
  text: TEXT.small,
});
