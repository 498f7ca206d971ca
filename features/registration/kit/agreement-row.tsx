import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { look } from './look';

const MARKS = {
  square: { on: 'checkbox', off: 'square-outline' },
  round: { on: 'checkmark-circle', off: 'ellipse-outline' },
} as const;

type AgreementRowProps = {
  shape: keyof typeof MARKS;
  checked: boolean;
  disabled: boolean;
  onToggle: () => void;
  onOpen: (kind: 'rules' | 'policy') => void;
};

export function AgreementRow({ shape, checked, disabled, onToggle, onOpen }: AgreementRowProps) {
  return (
    <View style={styles.row}>
      <Press
        accessibilityRole="checkbox"
        accessibilityLabel="我已阅读并同意赛事报名规则与用户协议"
        aria-checked={checked}
        disabled={disabled}
        style={styles.box}
        onPress={onToggle}
      >
        <Ionicons
          name={checked ? MARKS[shape].on : MARKS[shape].off}
          size={22}
          color={checked ? TournamentColors.accent : Light.skin.muted}
        />
      </Press>
      <Text style={[look.muted, styles.sentence]}>
        我已阅读并同意
        <Link title="赛事报名规则" onPress={() => onOpen('rules')} />与
        <Link title="用户协议" onPress={() => onOpen('policy')} />
      </Text>
    </View>
  );
}

function Link({ title, onPress }: { title: string; onPress: () => void }) {
  return (
    <Text accessibilityRole="link" accessibilityLabel={`阅读${title}`} style={styles.link} onPress={onPress}>
      {`《${title}》`}
    </Text>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  box: { width: 40, height: 44, alignItems: 'center', justifyContent: 'center' },
  sentence: { flex: 1 },
  link: { color: TournamentColors.accent },
});
