import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Dark } from '@/ui/kits';
import { DarkPage } from '@/ui/page/dark-page';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { darkStyles } from '../kit/dark-look';
import { MineHeader } from '../mine-header';
import {
  USER_LEVEL_DAILY_LIMIT_NOTE,
  USER_LEVEL_GROWTH_RULES,
  USER_LEVEL_MAX,
  USER_LEVEL_NON_GROWTH_TEXT,
  getUserLevelRequiredExperience,
} from './levels';
import { IconPlate, levelStyles } from './pieces';

const THRESHOLDS = [2, 3, USER_LEVEL_MAX].map((level) => `LV${level} 需要 ${getUserLevelRequiredExperience(level)}`);

const NOTES = [
  { icon: 'minus-circle-outline', text: USER_LEVEL_NON_GROWTH_TEXT },
  { icon: 'clock-outline', text: USER_LEVEL_DAILY_LIMIT_NOTE },
  { icon: 'flag-checkered', text: `达到 LV${USER_LEVEL_MAX} 后等级不再提升，但累计经验仍会继续记录。` },
] as const;

export function LevelRulesScreen() {
  const { bottom } = useSafeAreaInsets();
  return (
    <DarkPage>
      <MineHeader title="等级规则" above="/me/experience-log" />
      <ResponsiveScreen tabIndex={0} contentStyle={{ paddingBottom: bottom + 24 }}>
        <View style={[levelStyles.row, styles.divided]}>
          <IconPlate icon="chart-line-variant" />
          <View style={levelStyles.texts}>
            <Text style={[darkStyles.title, styles.large]}>{`普通等级 LV1～LV${USER_LEVEL_MAX}`}</Text>
            <Text
              style={levelStyles.note}
            >{`经验累计达到对应门槛后自动升级。${THRESHOLDS.join('，')} 累计经验。`}</Text>
          </View>
        </View>
        <Heading title="如何获得经验" />
        {USER_LEVEL_GROWTH_RULES.map((item, index, all) => (
          <LevelGrowthRuleRow key={item.key} item={item} isLast={index === all.length - 1} />
        ))}
        <Heading title="其他说明" />
        {NOTES.map(({ icon, text }) => (
          <View key={icon} style={styles.note}>
            <MaterialCommunityIcons name={icon} size={18} color={Dark.skin.muted} />
            <Text style={[levelStyles.note, levelStyles.texts]}>{text}</Text>
          </View>
        ))}
      </ResponsiveScreen>
    </DarkPage>
  );
}

const Heading = ({ title }: { title: string }) => (
  <Text accessibilityRole="header" style={[darkStyles.title, styles.large, styles.heading]}>
    {title}
  </Text>
);

function LevelGrowthRuleRow({ item, isLast }: { item: (typeof USER_LEVEL_GROWTH_RULES)[number]; isLast: boolean }) {
  return (
    <View style={[levelStyles.row, !isLast && styles.divided]}>
      <IconPlate icon={item.icon} />
      <View style={levelStyles.texts}>
        <Text style={darkStyles.title}>{item.title}</Text>
        <Text style={levelStyles.note}>{item.description}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  divided: { borderBottomWidth: 1, borderBottomColor: Dark.skin.line },
  large: { ...TEXT.heading, fontWeight: '800' },
  heading: { marginTop: 20 },
  note: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, marginTop: 12 },
});
