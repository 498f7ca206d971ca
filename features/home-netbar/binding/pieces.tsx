import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { PanelButton } from '../panel-button';
import { panelStyles } from '../panel-styles';
import type { NetbarPlayer } from './rules';

/** Picture, name and number; takes the room that its row leaves. */
export function PlayerIdentity({ player }: { player: NetbarPlayer }) {
  return (
    <View style={[panelStyles.row, panelStyles.grow]}>
      <Picture
        source={player.avatar}
        standIn={<MaterialCommunityIcons name="account" size={26} color={HOME_COLORS.primaryEnd} />}
        style={styles.avatar}
      />
      <View style={panelStyles.grow}>
        <Text numberOfLines={1} style={panelStyles.name}>
          {player.nickname || '电竞师'}
        </Text>
        <Text style={styles.number}>Talvo号 {player.talvo_id || '—'}</Text>
      </View>
    </View>
  );
}

type ConfirmBoxProps = {
  title?: string;
  question: string;
  confirmLabel: string;
  isBusy: boolean;
  mayConfirm?: boolean;
  onConfirm: () => void;
  onCancel: () => void;
};

export function ConfirmBox({ title, question, confirmLabel, isBusy, mayConfirm = true, ...on }: ConfirmBoxProps) {
  return (
    <View accessibilityLiveRegion="polite" style={panelStyles.box}>
      {!!title && <Text style={panelStyles.name}>{title}</Text>}
      <Text style={panelStyles.text}>{question}</Text>
      <View style={panelStyles.row}>
        <PanelButton label="取消" disabled={isBusy} style={panelStyles.grow} onPress={on.onCancel} />
        <PanelButton
          look="main"
          label={isBusy ? '处理中…' : confirmLabel}
          disabled={isBusy || !mayConfirm}
          style={panelStyles.grow}
          onPress={on.onConfirm}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  avatar: { width: 42, height: 42, borderRadius: 21, backgroundColor: '#F1EAFF' },
  number: { color: HOME_COLORS.secondary, fontSize: 12, lineHeight: 17 },
});
