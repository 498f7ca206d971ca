import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import type { SquareTopItem } from '../records';
import { Chevron } from './controls';
import { type Draft, PUBLISH_VISIBILITY_OPTIONS, markedOf } from './draft';
import { Publish, look, paling, skin } from './look';

type SettingsBoxProps = {
  draft: Draft;
  disabled: boolean;
  isLoadingTopItems: boolean;
  isLoadingRights: boolean;
  onTopics: () => void;
  onVisibility: () => void;
  onTopItems: () => void;
  onClearTopItem: () => void;
};

export function SettingsBox({ draft, disabled, isLoadingTopItems, isLoadingRights, ...presses }: SettingsBoxProps) {
  const topics = markedOf(draft.topics).map(({ title }) => `#${title}`);
  return (
    <Publish.Card style={styles.box}>
      <PublishSettingRow
        icon="tag-outline"
        label="话题"
        value={topics.join(' ') || '选择话题'}
        onPress={disabled ? undefined : presses.onTopics}
      />
      <PublishSettingRow
        icon="account-group-outline"
        label="可见范围"
        value={PUBLISH_VISIBILITY_OPTIONS[draft.visibility].title}
        onPress={disabled ? undefined : presses.onVisibility}
      />
      <PublishTopItemEntry
        disabled={disabled || isLoadingTopItems}
        selectedItem={draft.topItem}
        onPress={presses.onTopItems}
        onClear={presses.onClearTopItem}
      />
      {isLoadingRights && (
        <View style={styles.loading}>
          <Publish.Wait text="正在读取发布权限" />
        </View>
      )}
    </Publish.Card>
  );
}

const ROW_STATES = paling(0.72);
const TOP_ITEM_STATES = paling(0.62);

type PublishSettingRowProps = { icon: MaterialIconName; label: string; value: string; onPress?: () => void };

function PublishSettingRow({ icon, label, value, onPress }: PublishSettingRowProps) {
  return (
    <Press disabled={!onPress} states={ROW_STATES} style={[look.row, styles.row, styles.ruled]} onPress={onPress}>
      <MaterialCommunityIcons name={icon} size={18} color={skin.onSoft} style={styles.glyph} />
      <View style={look.fill}>
        <Text numberOfLines={1} style={look.title}>
          {label}
        </Text>
        <Text numberOfLines={2} style={look.note}>
          {value}
        </Text>
      </View>
      <Chevron />
    </Press>
  );
}

type PublishTopItemEntryProps = {
  disabled: boolean;
  selectedItem: SquareTopItem | null;
  onPress: () => void;
  onClear: () => void;
};

function PublishTopItemEntry({ disabled, selectedItem, onPress, onClear }: PublishTopItemEntryProps) {
  const opener = {
    accessibilityLabel: selectedItem ? '更换置顶道具' : '选择置顶道具',
    states: TOP_ITEM_STATES,
    disabled,
    onPress,
  };
  return (
    <View style={look.row}>
      <Press {...opener} style={[look.row, look.fill, styles.row]}>
        <MaterialCommunityIcons name="pin-outline" size={22} color={skin.onSoft} style={styles.glyph} />
        <View style={look.fill}>
          <Text style={look.title}>置顶道具</Text>
          <View style={styles.inline}>
            {selectedItem?.image ? (
              <Image accessibilityLabel="" source={selectedItem.image} contentFit="contain" style={styles.item} />
            ) : null}
            <Text numberOfLines={selectedItem ? 1 : 2} style={[look.note, look.fill]}>
              {selectedItem ? selectedItem.gift_name : '选择置顶卡，让帖子获得更多曝光'}
            </Text>
          </View>
        </View>
      </Press>
      {selectedItem && (
        <Press accessibilityLabel="取消选择置顶道具" style={[styles.inline, styles.row]} onPress={onClear}>
          <Text style={[look.note, styles.action]}>取消</Text>
        </Press>
      )}
      <Press {...opener} style={[styles.inline, styles.row]}>
        {selectedItem && <Text style={[styles.action, styles.change]}>更换</Text>}
        <Chevron />
      </Press>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: 0, paddingVertical: 0 },
  row: { minHeight: 64, paddingVertical: 10 },
  ruled: { borderBottomWidth: 1, borderBottomColor: skin.line },
  glyph: { width: 22, textAlign: 'center' },
  inline: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  item: { width: 22, height: 22 },
  action: { paddingLeft: 6, fontSize: 13 },
  change: { color: skin.onSoft, fontWeight: '700' },
  loading: { minHeight: 44, justifyContent: 'center', borderTopWidth: 1, borderTopColor: skin.line },
});
