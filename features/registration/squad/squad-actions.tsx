import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { Light } from '@/ui/kits';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { look } from '../kit/look';
import type { SquadRegistration } from '../squad-records';
import { isEditable, squadNameOf } from './signup-state';
import type { SignupProps } from './use-squad-signup';

const { skin } = Light;

type SquadAction = {
  isShown: boolean;
  icon: IoniconName;
  title: string;
  hint: string;
  isWarning?: boolean;
  disabled?: boolean;
  run: (squad: SquadRegistration) => unknown;
};

function actionsOf(squad: SquadRegistration, { view, signup }: SignupProps): SquadAction[] {
  const mayManage = view.captain && !view.pendingFor(squad);
  const mayEdit = mayManage && isEditable(squad);
  const all: SquadAction[] = [
    {
      isShown: !!squad.payment,
      icon: 'receipt-outline',
      title: '查看报名详情',
      hint: '查看当前审核结果与费用凭证',
      run: signup.openSquadDetail,
    },
    {
      isShown: mayEdit,
      icon: 'save-outline',
      title: '保存草稿',
      hint: '保存已选名单，暂不提交报名',
      disabled: !view.signupOpen,
      run: signup.saveRoster,
    },
    {
      isShown: mayManage && view.canWithdraw(squad),
      icon: 'arrow-undo-outline',
      title: '撤回报名',
      hint: '撤回后按报名规则处理费用',
      run: signup.withdrawSquad,
    },
    {
      isShown: mayEdit && view.canDiscard(squad),
      icon: 'trash-outline',
      title: '放弃本次报名',
      hint: '清除本小队草稿，可重新建立',
      isWarning: true,
      run: signup.discardSquad,
    },
  ];
  return all.filter((action) => action.isShown);
}

/** The three dots of a squad's card, and the sheet behind them. */
export function SquadActions({ squad, ...page }: SignupProps & { squad: SquadRegistration }) {
  const [isOpen, setIsOpen] = useState(false);
  const actions = actionsOf(squad, page);
  const busy = page.view.busy || page.view.loading;
  if (isOpen && (busy || actions.length === 0)) setIsOpen(false);
  if (actions.length === 0) return null;

  return (
    <>
      <Press
        accessibilityLabel={`${squadNameOf(squad)}更多操作`}
        disabled={busy}
        hitSlop={6}
        style={styles.plate}
        onPress={() => setIsOpen(true)}
      >
        <Ionicons name="ellipsis-horizontal" size={20} color={skin.text} />
      </Press>
      <AppBottomDrawer
        visible={isOpen}
        variant="light"
        title="小队操作"
        subtitle={squadNameOf(squad)}
        maxHeight="60%"
        closeAccessibilityLabel="关闭小队操作"
        onClose={() => setIsOpen(false)}
      >
        <ScrollView>
          {actions.map(({ icon, title, hint, isWarning, disabled, run }) => (
            <Press
              key={title}
              disabled={disabled}
              style={[look.row, styles.item]}
              onPress={() => {
                setIsOpen(false);
                run(squad);
              }}
            >
              <View style={styles.plate}>
                <Ionicons name={icon} size={19} color={isWarning ? skin.danger : skin.onSoft} />
              </View>
              <View style={look.grow}>
                <Text style={[look.strong, isWarning && styles.warning]}>{title}</Text>
                <Text style={look.muted}>{hint}</Text>
              </View>
            </Press>
          ))}
        </ScrollView>
      </AppBottomDrawer>
    </>
  );
}

const styles = StyleSheet.create({
  plate: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: skin.inset,
  },
  item: { paddingVertical: 12 },
  warning: { color: skin.danger },
});
