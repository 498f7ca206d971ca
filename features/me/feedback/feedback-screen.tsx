import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { KeyboardAvoidingView } from 'react-native';

import { TabRow } from '@/ui/controls/tab-row';
import { Dark } from '@/ui/kits';
import { DarkPage } from '@/ui/page/dark-page';

import { darkStyles } from '../kit/dark-look';
import { MineHeader } from '../mine-header';
import type { Preview } from './attachment-tile';
import { FeedbackForm } from './feedback-form';
import { FeedbackHistory } from './feedback-history';
import { Previews } from './previews';
import { useFeedbackForm } from './use-feedback-form';
import { useFeedbackHistory } from './use-feedback-history';

const TABS = [
  { key: 'submit', label: '提交反馈' },
  { key: 'history', label: '我的反馈' },
] as const;
type FeedbackTab = (typeof TABS)[number]['key'];

/** Holds the draft and the history, which both outlive a change of tab. */
export function FeedbackScreen() {
  const [tab, setTab] = useState<FeedbackTab>('submit');
  const [preview, setPreview] = useState<Preview | null>(null);
  const history = useFeedbackHistory();
  const form = useFeedbackForm(history.onShow, () => setTab('history'));

  const { reload } = history;
  useFocusEffect(
    useCallback(() => {
      if (tab === 'history') reload();
    }, [tab, reload]),
  );

  function select(next: FeedbackTab) {
    setTab(next);
    if (next === 'history') reload();
  }
  const tabs = <TabRow tabs={TABS} selected={tab} look={Dark.tabs.pill} onSelect={select} />;

  return (
    <DarkPage>
      <KeyboardAvoidingView behavior="padding" style={darkStyles.fill}>
        <MineHeader title="建议与反馈" />
        {tab === 'submit' ? (
          <FeedbackForm tabs={tabs} form={form} onPreview={setPreview} />
        ) : (
          <FeedbackHistory tabs={tabs} history={history} onPreview={setPreview} />
        )}
      </KeyboardAvoidingView>
      <Previews preview={preview} onClose={() => setPreview(null)} />
    </DarkPage>
  );
}
