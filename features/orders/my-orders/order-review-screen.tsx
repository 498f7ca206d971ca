import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getParamText } from '@/core/route-param';
import { useStore } from '@/core/store';
import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { AppNotice } from '@/ui/overlay/notice';
import { DarkPage } from '@/ui/page/dark-page';
import { createDeedsOf } from '@/ui/page/deeds-of';
import { APP_PAGE_HEADER_HEIGHT } from '@/ui/page/page-header';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { useDeeds } from '@/ui/page/use-deeds';
import { Press } from '@/ui/skinned/press';

import { submitGameOrderReview } from '../api';
import { GOLD } from '../texts';
import { isCarriedOut } from './order-changes';
import { GameOrderSide } from './order-controls';

const STARS = [1, 2, 3, 4, 5];
const LONGEST_REVIEW = 200;

/** By the order's id. */
const reviewOf = createDeedsOf<'publish'>();

export function OrderReviewScreen() {
  const id = getParamText(useLocalSearchParams<{ id?: string }>().id);
  const router = useRouter();
  const { top } = useSafeAreaInsets();
  const [stars, setStars] = useState(5);
  const [text, setText] = useState('');
  const [isMissing, setIsMissing] = useState(false);
  const [review] = useState(() => reviewOf(id));
  const [running, run] = useDeeds(null, review);
  const { end } = useStore(review);

  function publish() {
    const body = text.trim();
    setIsMissing(!body);
    if (!body) return;
    void run('publish', {
      send: () => submitGameOrderReview({ id, body, dafen: stars }),
      isDone: () => isCarriedOut('review', id, GameOrderSide.buyer),
      done: () => '点评发布成功',
      failed: '点评发布失败',
    });
  }

  function change(typed: string) {
    setText(typed);
    setIsMissing(false);
    review.forget();
  }

  function leave() {
    // The notice still takes taps while it fades, and a second one would close the order list too.
    if (!review.get().end) return;
    review.forget();
    goBack(router);
  }

  return (
    <DarkPage>
      <KeyboardAvoidingView
        behavior="padding"
        keyboardVerticalOffset={top + APP_PAGE_HEADER_HEIGHT}
        style={styles.page}
      >
        <ResponsiveScreen keyboardShouldPersistTaps="handled">
          <Dark.Card>
            <Dark.Heading text="服务打分" />
            <Stars count={stars} onChange={setStars} />
            <Dark.Field
              multiline
              isRequired
              label="点评内容"
              placeholder="录入你的点评"
              maxLength={LONGEST_REVIEW}
              note={`${text.length}/${LONGEST_REVIEW}`}
              error={isMissing ? '请输入点评' : end && end.is !== 'done' ? end.text : ''}
              value={text}
              style={styles.field}
              onChangeText={change}
            />
            <Dark.Button icon="pencil-outline" label="确定发布" busy={running !== null} onPress={publish} />
          </Dark.Card>
        </ResponsiveScreen>
      </KeyboardAvoidingView>
      <AppNotice
        visible={end?.is === 'done'}
        title="点评"
        message="发布成功"
        icon="check-circle-outline"
        iconBackgroundColor="#22C55E"
        onClose={leave}
      />
    </DarkPage>
  );
}

const Stars = ({ count, onChange }: { count: number; onChange: (count: number) => void }) => (
  <View accessibilityRole="radiogroup" accessibilityLabel="服务打分" style={styles.stars}>
    {STARS.map((star) => (
      <Press
        key={star}
        accessibilityRole="radio"
        accessibilityLabel={`${star}星`}
        aria-checked={star === count}
        style={styles.star}
        onPress={() => onChange(star)}
      >
        <MaterialCommunityIcons
          name={star <= count ? 'star' : 'star-outline'}
          size={36}
          color={star <= count ? GOLD : Dark.skin.muted}
        />
      </Press>
    ))}
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  stars: { flexDirection: 'row', flexWrap: 'wrap', marginLeft: -6 },
  star: { padding: 5 },
  field: { minHeight: 150 },
});
