/*
 * Shows the consent line of a registration: a check box, and a sentence with links to the rules
 * and the user agreement. It keeps no state: the caller holds `checked` and changes it in
 * `onToggle`.
 */
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { look } from './look';

type AgreementRowProps = {
  checked: boolean;
  /**
   * Locks the check box alone; both documents can still be opened.
   */
  disabled: boolean;
  onToggle: () => void;
  onOpen: (kind: 'rules' | 'policy') => void;
};

export function AgreementRow({ checked, disabled, onToggle, onOpen }: AgreementRowProps) {
  return (
    <View style={styles.row}>
      <Light.CheckBox
        accessibilityLabel="我已阅读并同意赛事报名规则与用户协议"
        isOn={checked}
        disabled={disabled}
        onPress={onToggle}
      />
      <Text style={[look.muted, styles.sentence]}>
        我已阅读并同意
        <Link title="赛事报名规则" onPress={() => onOpen('rules')} />与
        <Link title="用户协议" onPress={() => onOpen('policy')} />
      </Text>
    </View>
  );
}

/**
 * A nested Text rather than a button, so that it wraps within the sentence.
 */
function Link({ title, onPress }: { title: string; onPress: () => void }) {
  return (
    <Text accessibilityRole="link" accessibilityLabel={`阅读${title}`} style={styles.link} onPress={onPress}>
      {`《${title}》`}
    </Text>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  sentence: { flex: 1 },
  link: { color: TournamentColors.accent },
});
