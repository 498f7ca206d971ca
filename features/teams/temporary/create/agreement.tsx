import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { ReadablePress } from '@/features/teams/readable-press';
import { Dark } from '@/ui/kits';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { AppRichText } from '@/ui/rich-text/rich-text';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

const READING_SECONDS = 5;

type AgreementProps = { rules: string; hasAgreed: boolean; onChange: (hasAgreed: boolean) => void };

/** Can be ticked only by somebody who has had the rules open for some seconds. */
export function Agreement({ rules, hasAgreed, onChange }: AgreementProps) {
  const [isReading, setIsReading] = useState(false);
  const [hasRead, setHasRead] = useState(false);

  function confirm() {
    setHasRead(true);
    setIsReading(false);
  }

  return (
    <View>
      <View style={styles.row}>
        <ReadablePress
          accessibilityRole="checkbox"
          accessibilityLabel="阅读赛事规则后手动勾选"
          aria-checked={hasAgreed}
          disabled={!hasRead}
          style={[styles.row, styles.target]}
          onPress={() => onChange(!hasAgreed)}
        >
          <Dark.Tick isOn={hasAgreed} />
          <Text style={styles.text}>已阅读并同意 </Text>
        </ReadablePress>
        <Press accessibilityLabel="查看赛事规则" style={styles.target} onPress={() => setIsReading(true)}>
          <Text style={styles.link}>赛事规则</Text>
        </Press>
      </View>
      <Text style={styles.hint}>请先查看赛事规则，再选中</Text>
      <TournamentRuleDrawer visible={isReading} rules={rules} onConfirm={confirm} onClose={() => setIsReading(false)} />
    </View>
  );
}

type TournamentRuleDrawerProps = { visible: boolean; rules: string; onConfirm: () => void; onClose: () => void };

function TournamentRuleDrawer({ visible, rules, onConfirm, onClose }: TournamentRuleDrawerProps) {
  const [left, setLeft] = useState(READING_SECONDS);
  if (!visible && left !== READING_SECONDS) setLeft(READING_SECONDS);
  useEffect(() => {
    if (!visible || left === 0) return undefined;
    const timer = setTimeout(() => setLeft(left - 1), 1000);
    return () => clearTimeout(timer);
  }, [visible, left]);

  return (
    <AppBottomDrawer visible={visible} title="赛事规则" closeAccessibilityLabel="关闭赛事规则" onClose={onClose}>
      <ScrollView style={styles.rules} contentContainerStyle={styles.rulesContent}>
        <AppRichText isDark html={rules} emptyText="暂无赛事规则" />
        {left > 0 ? (
          <Dark.Button disabled label={`我已熟知（${left}s）`} />
        ) : (
          <Dark.Button label="我已熟知" accessibilityLabel="我已熟知赛事规则" onPress={onConfirm} />
        )}
      </ScrollView>
    </AppBottomDrawer>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  target: { paddingVertical: 8 },
  text: { ...TEXT.body, marginLeft: 6, color: Dark.skin.muted },
  link: { ...TEXT.body, color: Dark.skin.onSoft, fontWeight: '700' },
  hint: { ...TEXT.note, color: Dark.skin.muted, textAlign: 'center' },
  rules: { maxHeight: 430 },
  rulesContent: { gap: 14 },
});
