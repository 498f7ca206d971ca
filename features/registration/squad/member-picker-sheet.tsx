import Ionicons from '@expo/vector-icons/Ionicons';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { TabRow } from '@/ui/controls/tab-row';
import { AppTextInput } from '@/ui/controls/text-input';
import { Light } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { isRegistrationRosterReady } from '../fees';
import { look } from '../kit/look';
import { MemberChip } from './member-chip';
import {
  type MemberFilter,
  type PickerMember,
  canAddMember,
  findMembers,
  pickerMembersOf,
  toggleDraftMember,
} from './member-choice';
import { Avatar } from './pieces';
import type { SignupProps } from './use-squad-signup';

const { skin } = Light;

const FILTERS: [MemberFilter, string][] = [
  ['all', '全部成员'],
  ['available', '可报名'],
  ['occupied', '已参赛'],
];

export function MemberPickerSheet({ view, signup }: SignupProps) {
  const { teamMembers, squads, pickerSquadId } = view;
  const { top } = useSafeAreaInsets();
  const isTyping = useIsKeyboardShown();
  const pickerMembers = useMemo(
    () => pickerMembersOf(teamMembers, squads, pickerSquadId),
    [teamMembers, squads, pickerSquadId],
  );
  const squad = view.squadById(pickerSquadId);
  const selectedIds = squad ? view.rosterFor(squad).member_user_ids : [];

  // A sheet that is opened again while it still slides away must start afresh too.
  const [opening, setOpening] = useState({ of: pickerSquadId, count: 0 });
  if (opening.of !== pickerSquadId) setOpening({ of: pickerSquadId, count: opening.count + 1 });

  return (
    <AppBottomDrawer
      visible={!!squad}
      variant="light"
      title="选择参赛成员"
      maxHeight="100%"
      keyboardBehavior={isTyping ? 'height' : undefined}
      keyboardVerticalOffset={0}
      keyboardAvoidingStyle={isTyping && { paddingTop: top + 8 }}
      contentStyle={{ height: isTyping ? '100%' : '80%' }}
      onClose={signup.closeMemberPicker}
    >
      <Choice
        key={`${opening.count}:${selectedIds.join()}`}
        members={pickerMembers}
        selectedIds={selectedIds}
        minimumMembers={squad?.team_size ?? 0}
        pricingMode={view.selectedCategory?.signup_pricing_mode}
        maxMembers={view.perPersonPricing ? 0 : (squad?.team_size ?? 0)}
        isTyping={isTyping}
        onDone={signup.finishPickerSelection}
      />
    </AppBottomDrawer>
  );
}

type ChoiceProps = {
  members: PickerMember[];
  selectedIds: number[];
  minimumMembers: number;
  pricingMode?: string;
  /** 0 for no limit. */
  maxMembers: number;
  isTyping: boolean;
  onDone: (ids: number[]) => void;
};

function Choice({ members, selectedIds, minimumMembers, pricingMode, maxMembers, isTyping, onDone }: ChoiceProps) {
  const [draft, setDraft] = useState(selectedIds);
  const [search, setSearch] = useState('');
  const [filter, setFilter] = useState<MemberFilter>('all');
  const found = useMemo(() => findMembers(members, filter, search), [members, filter, search]);
  const toggle = useCallback(
    (member: PickerMember) => setDraft((held) => toggleDraftMember(held, member, maxMembers)),
    [maxMembers],
  );
  const drafted = draft.flatMap((id) => members.find((member) => member.user_id === id) ?? []);

  return (
    <>
      <Text style={look.muted}>
        {`已选择 ${draft.length} 人 · ${maxMembers ? `需选 ${maxMembers} 人` : `至少 ${minimumMembers} 人，无上限`}`}
      </Text>
      <View style={styles.search}>
        <Ionicons name="search" size={17} color={skin.muted} />
        <AppTextInput
          accessibilityLabel="搜索成员昵称或 ID"
          placeholder="搜索成员昵称 / ID"
          placeholderTextColor={skin.muted}
          value={search}
          style={styles.input}
          onChangeText={setSearch}
        />
      </View>
      <TabRow
        tabs={FILTERS.map(([key, name]) => ({ key, label: `${name} (${findMembers(members, key).length})` }))}
        selected={filter}
        look={Light.tabs.pill}
        onSelect={setFilter}
      />
      <View style={styles.list}>
        <AppList
          data={found}
          extraData={draft}
          keyboardShouldPersistTaps="handled"
          keyExtractor={(member) => String(member.user_id)}
          ListEmptyComponent={<PageState is="empty" icon="people-outline" text="没有符合条件的成员" />}
          renderItem={({ item }) => {
            const selected = draft.includes(item.user_id);
            const disabled = !selected && !canAddMember(draft, item, maxMembers);
            return <MemberChip member={item} selected={selected} disabled={disabled} onToggle={toggle} />;
          }}
        />
      </View>
      <View style={isTyping ? look.row : styles.footer}>
        <View style={look.row}>
          <View>
            <Text style={look.muted}>已选择</Text>
            <Text style={look.strong}>{`${draft.length} 人`}</Text>
          </View>
          {!isTyping && (
            <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.drafted}>
              {drafted.map((member) => (
                <Avatar key={member.user_id} member={member} size={34} />
              ))}
            </ScrollView>
          )}
        </View>
        <View style={isTyping && look.grow}>
          <Light.Button
            label="确认选择"
            disabled={!isRegistrationRosterReady(draft.length, minimumMembers, pricingMode)}
            onPress={() => onDone(draft)}
          />
        </View>
      </View>
    </>
  );
}

/** Never in a browser, which tells nothing of its keyboard. */
function useIsKeyboardShown(): boolean {
  const [isShown, setIsShown] = useState(false);
  useEffect(() => {
    const listeners = [
      Keyboard.addListener('keyboardDidShow', () => setIsShown(true)),
      Keyboard.addListener('keyboardDidHide', () => setIsShown(false)),
    ];
    return () => listeners.forEach((listener) => listener.remove());
  }, []);
  return isShown;
}

const styles = StyleSheet.create({
  search: {
    height: 42,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 21,
    backgroundColor: skin.inset,
  },
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, color: skin.text, fontSize: 14 },
  list: { flex: 1 },
  footer: { gap: 10 },
  drafted: { gap: 6 },
});
