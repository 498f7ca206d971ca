import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { KeyboardAvoidingView, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import { getParamText } from '@/core/route-param';
import { useAction } from '@/core/use-action';
import { COMPANION_COLORS, DARK_CARD } from '@/features/companions/colors';
import { goBack } from '@/shell/go-back';
import { AppTextInput } from '@/ui/controls/text-input';
import { Dark } from '@/ui/kits';
import { AppDialog } from '@/ui/overlay/dialog';
import { DarkPage } from '@/ui/page/dark-page';
import { APP_PAGE_HEADER_HEIGHT } from '@/ui/page/page-header';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';

import { submitGameOrderReview } from '../api';

const STARS = [1, 2, 3, 4, 5];
const LONGEST_REVIEW = 200;
const DANGER = '#FF5C8A';

export function OrderReviewScreen() {
  const id = getParamText(useLocalSearchParams<{ id?: string }>().id);
  const router = useRouter();
  const { top } = useSafeAreaInsets();
  const [stars, setStars] = useState(5);
  const [text, setText] = useState('');
  const [error, setError] = useState('');
  const [isPublished, setIsPublished] = useState(false);
  const [running, run] = useAction();
  const hasLeft = useRef(false);

  const publish = () =>
    run('publish', async () => {
      const body = text.trim();
      if (!body) return setError('请输入点评');
      setError('');
      try {
        await submitGameOrderReview({ id, body, dafen: stars });
        setIsPublished(true);
      } catch (failure) {
        setError(errorText(failure, '点评发布失败'));
      }
    });

  function leave() {
    // The dialog still takes taps while it fades, and a second one would close the order list too.
    if (hasLeft.current) return;
    hasLeft.current = true;
    setIsPublished(false);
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
          <View style={styles.card}>
            <Text style={styles.heading}>服务打分</Text>
            <Stars count={stars} onChange={setStars} />
            <Text style={styles.heading}>
              点评内容 <Text style={styles.required}>*</Text>
            </Text>
            <AppTextInput
              multiline
              accessibilityLabel="点评内容"
              placeholder="录入你的点评"
              placeholderTextColor={COMPANION_COLORS.muted}
              maxLength={LONGEST_REVIEW}
              value={text}
              style={styles.field}
              onChangeText={(typed) => {
                setText(typed);
                setError('');
              }}
            />
            <Text style={styles.counter}>
              {text.length}/{LONGEST_REVIEW}
            </Text>
            {!!error && (
              <Text accessibilityRole="alert" style={styles.error}>
                {error}
              </Text>
            )}
            <Dark.Button icon="pencil-outline" label="确定发布" busy={running !== null} onPress={publish} />
          </View>
        </ResponsiveScreen>
      </KeyboardAvoidingView>
      <AppDialog
        visible={isPublished}
        title="点评"
        message="发布成功"
        icon="check-circle-outline"
        iconBackgroundColor="#22C55E"
        actions={[{ label: '知道了', variant: 'primary', onPress: leave }]}
        onRequestClose={leave}
      />
    </DarkPage>
  );
}

const Stars = ({ count, onChange }: { count: number; onChange: (count: number) => void }) => (
  <View style={styles.stars}>
    {STARS.map((star) => (
      <Pressable
        key={star}
        accessibilityRole="button"
        accessibilityLabel={`${star}星`}
        aria-selected={star === count}
        style={styles.star}
        onPress={() => onChange(star)}
      >
        <MaterialCommunityIcons
          name={star <= count ? 'star' : 'star-outline'}
          size={36}
          color={star <= count ? COMPANION_COLORS.price : COMPANION_COLORS.muted}
        />
      </Pressable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  card: { ...DARK_CARD, gap: 10, padding: 16 },
  heading: { fontSize: 15, lineHeight: 22, fontWeight: '700', color: COMPANION_COLORS.text },
  required: { color: DANGER },
  stars: { flexDirection: 'row', marginBottom: 6, marginLeft: -6 },
  star: { padding: 5 },
  field: {
    minHeight: 150,
    padding: 12,
    borderWidth: 1,
    borderColor: COMPANION_COLORS.border,
    borderRadius: 12,
    backgroundColor: COMPANION_COLORS.ground,
    fontSize: 14,
    lineHeight: 21,
    color: COMPANION_COLORS.text,
    textAlignVertical: 'top',
  },
  counter: { alignSelf: 'flex-end', fontSize: 12, lineHeight: 17, color: COMPANION_COLORS.muted },
  error: { fontSize: 13, lineHeight: 19, color: DANGER },
  dimmed: { opacity: 0.7 },
});
