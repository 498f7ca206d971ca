import { useEffect, useEffectEvent } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useAppConfig } from '@/core/api/app-config';
import { errorText } from '@/core/errors';
import { failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { useStore } from '@/core/store';
import { getSquareTagsList } from '@/features/square/api';
import { toNumber } from '@/features/square/readings';
import type { SquareTag } from '@/features/square/records';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';

import { carryMarks, markedOf } from '../draft';
import type { PublishForm } from '../form';
import { Publish, look } from '../look';
import { ChoiceRow } from './choice-row';

const FAILED = '话题加载失败';

type TopicSheetProps = { form: PublishForm; visible: boolean; onClose: () => void };

export function TopicSheet({ form, visible, onClose }: TopicSheetProps) {
  const { topics, keyword } = useStore(form).draft;
  const limit = toNumber(useAppConfig().huatishu);
  const [load, loader] = useLoader<SquareTag[]>();
  const failure = lastFailure(load);

  async function search() {
    form.setError('');
    await loader.load('first', (signal) => getSquareTagsList({ tagskeys: form.get().draft.keyword, signal }));
    // A later search has taken over.
    if (loader.busy) return;
    const ended = loader.get();
    const failed = lastFailure(ended);
    if (failed) form.setError(errorText(failed.error, FAILED));
    else if (ended.is === 'ready') form.edit((draft) => ({ topics: carryMarks(draft.topics, ended.data) }));
  }

  const searchOnOpening = useEffectEvent(search);
  useEffect(() => {
    if (visible) void searchOnOpening();
  }, [visible]);

  function toggle(position: number) {
    const held = form.get().draft.topics;
    if (!held[position]?.checked && markedOf(held).length >= limit) {
      return showAppToast({ message: `话题数不能超过${limit}个`, type: 'error' });
    }
    form.edit({ topics: held.map((topic, at) => (at === position ? { ...topic, checked: !topic.checked } : topic)) });
  }

  return (
    <AppBottomDrawer
      visible={visible}
      title="选择话题"
      closeAccessibilityLabel="关闭话题选择"
      headerActions={<Publish.Button isSmall label="完成" accessibilityLabel="完成话题选择" onPress={onClose} />}
      keyboardBehavior="padding"
      contentStyle={styles.sheet}
      onClose={onClose}
    >
      <View style={look.row}>
        <View style={look.fill}>
          <Publish.Field
            value={keyword}
            placeholder="输入关键词"
            returnKeyType="search"
            onChangeText={(typed) => form.edit({ keyword: typed })}
            onSubmitEditing={search}
          />
        </View>
        <Publish.Button look="soft" label="搜索" onPress={search} />
      </View>
      <Publish.ErrorLine text={failureText(load, FAILED)} />
      {runningStep(load) ? (
        <View style={styles.between}>
          <Publish.Wait />
        </View>
      ) : (
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.list}>
          {topics.map(({ title, checked }, position) => (
            <ChoiceRow
              key={position}
              accessibilityRole="checkbox"
              aria-checked={checked}
              title={`#${title}`}
              onPress={() => toggle(position)}
            />
          ))}
          {topics.length === 0 && !failure && <Text style={[look.note, styles.between]}>没有找到相关话题</Text>}
        </ScrollView>
      )}
    </AppBottomDrawer>
  );
}

const styles = StyleSheet.create({
  // Of one height whatever a search finds, so that its field stays in place.
  sheet: { height: '72%' },
  list: { gap: 8 },
  between: { marginTop: 48, alignSelf: 'center' },
});
