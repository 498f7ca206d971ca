import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import type { TournamentInfo } from '../records';
import { formatDateRange } from './dates';
import { SectionTitle } from './panel';

export function IntroPanel({ info }: { info: TournamentInfo }) {
  return (
    <Light.Card>
      <SectionTitle icon="sparkles-outline" title="赛事介绍" />
      <InfoRow icon="calendar-outline" label="比赛时间" value={formatDateRange(info.start_date, info.end_date)} />
      <InfoRow
        icon="create-outline"
        label="报名时间"
        value={formatDateRange(info.signup_start_time, info.signup_end_time)}
      />
      <InfoListRow icon="business-outline" label="主办单位" value={info.organizer_text} />
      <InfoListRow icon="people-outline" label="承办单位" value={info.undertaker_text} />
      <InfoRow icon="location-outline" label="比赛地址" value={info.venue_address} />
      <InfoRow icon="call-outline" label="联系电话" value={info.contact_phone} />
    </Light.Card>
  );
}

type InfoRowProps = { icon: IoniconName; label: string; value: string };

const InfoRow = (props: InfoRowProps) => <Row {...props} lines={[props.value]} />;

const separators = /[、，,;；\n\r]+/;

/** Several names in one text: each gets its line. */
function InfoListRow(props: InfoRowProps) {
  const names = props.value.split(separators).map((name) => name.trim());
  return <Row {...props} lines={names.filter(Boolean)} />;
}

type RowProps = InfoRowProps & { lines: string[] };

function Row({ icon, label, value, lines }: RowProps) {
  if (!value) return null;
  return (
    <View style={styles.row}>
      <Ionicons name={icon} size={16} color={TournamentColors.accent} style={styles.icon} />
      <Text style={styles.label}>{label}</Text>
      <View style={styles.value}>
        {lines.map((line, index) => (
          <Text key={index} selectable style={styles.line}>
            {line}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  icon: { lineHeight: 20 },
  label: { ...TEXT.small, width: 72, color: TournamentColors.textMuted },
  value: { flex: 1, gap: 2 },
  line: { ...TEXT.small, color: TournamentColors.text },
});
