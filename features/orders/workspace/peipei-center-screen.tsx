import Ionicons from '@expo/vector-icons/Ionicons';
import { useFocusEffect, useLocalSearchParams, useNavigation } from 'expo-router';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { asText } from '@/core/api/readers';
import { getGiftIncomeSummary } from '@/core/commerce/gifts';
import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { settings } from '@/core/settings';
import { useAction } from '@/core/use-action';
import { policyHref } from '@/shell/policies/policies';
import { Dark } from '@/ui/kits';
import { useOpening } from '@/ui/overlay/use-opening';
import { DarkPage } from '@/ui/page/dark-page';
import { openRoute } from '@/ui/page/open-route';
import { AppPageHeader } from '@/ui/page/page-header';
import { PageState } from '@/ui/page/page-state';
import { useDeeds } from '@/ui/page/use-deeds';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import {
  type ServiceEdit,
  deletePeipeiService,
  getPeipeiCenter,
  updateAllPeipeiServicesPause,
  updatePeipeiService,
  updatePeipeiServicePause,
} from '../api';
import { DIALOG_DANGER, useActionDialog } from '../kit/action-dialog';
import { RowList } from '../kit/row-list';
import { Waiting } from '../kit/waiting';
import { texts } from '../texts';
import { EditServiceDialog } from './edit-service-dialog';
import { MoneyCard, QuickActions } from './money-card';
import type { PeipeiCenterData, PeipeiService } from './records';
import { ServiceCard } from './service-card';
import { type ServiceDraft, holds, prepareServiceDraft } from './service-draft';

const PEIPEI_CENTER_INCOME_HIDDEN_ACCOUNT_IDS = new Set(settings.incomeHiddenAccountIds.match(/[^,\s]+/g));
const RULES = { id: '43', type: 'pages', title: '规则说明' } as const;
const EDIT = '修改服务';
const UNDER_REVIEW = 0;
const NO_SERVICES: PeipeiService[] = [];

type Workspace = PeipeiCenterData & { frozen: string };

async function askWorkspace(): Promise<Workspace> {
  const [center, income] = await Promise.all([getPeipeiCenter(), getGiftIncomeSummary().catch(() => null)]);
  return { ...center, frozen: asText(income?.freezeMoney) };
}

const servicesIn = (load: Load<Workspace>) => (load.is === 'ready' ? load.data.game : NO_SERVICES);

export function PeipeiCenterScreen() {
  const userId = getParamText(useLocalSearchParams().userId);
  const [load, loader] = useLoader<Workspace>(accountSessionGuard);
  const [preparingId, prepare] = useAction();
  const { key, opening, open } = useOpening<ServiceDraft>();
  const navigation = useNavigation();

  const loadAnew = useCallback(() => void loader.load('first', askWorkspace, { drop: 'now' }), [loader]);
  const readAgain = (step: 'quiet' | 'refresh') => loader.load(step, askWorkspace, { drop: 'if it fails' });
  const refresh = () => readAgain('refresh');
  const onShow = { get: loader.get, readAgain: () => readAgain('quiet') };
  const { ask, tell, warn, isOpen, dialog } = useActionDialog(onShow);
  const [saving, save] = useDeeds(onShow);
  useFocusEffect(loadAnew);

  /** A reload that began before the action would bring the old state back. */
  function changeServices(change: (services: PeipeiService[]) => PeipeiService[]) {
    if (loader.get().is !== 'ready') return loadAnew();
    loader.stop();
    loader.change((held) => ({ ...held, game: change(held.game) }));
  }

  const find = (id: string) => servicesIn(loader.get()).find((service) => service.id === id);

  function askToTogglePause({ id, zanting }: PeipeiService) {
    const type = zanting === 1 ? 0 : 1;
    ask({
      title: type ? '暂停服务' : '开启服务',
      message: type ? '暂停后玩家将无法下单该服务，确认继续吗？' : '开启后玩家可以下单该服务，确认继续吗？',
      confirmLabel: type ? '确认暂停' : '确认开启',
      send: () => updatePeipeiServicePause({ id, type }),
      isDone: () => find(id)?.zanting === type,
      isHarmless: true,
      take: () =>
        changeServices((all) => all.map((service) => (service.id === id ? { ...service, zanting: type } : service))),
    });
  }

  const askToPauseAll = (type: 0 | 1) =>
    ask({
      title: type ? '一键暂停' : '一键开启',
      message: type ? '所有服务将暂停接单，确认继续吗？' : '所有服务将开启接单，确认继续吗？',
      confirmLabel: type ? '确认暂停' : '确认开启',
      send: () => updateAllPeipeiServicesPause({ type }),
      isDone: () => servicesIn(loader.get()).every(({ zanting }) => zanting === type),
      isHarmless: true,
    });

  const askToDelete = ({ id }: PeipeiService) =>
    ask({
      title: '删除服务',
      message: '删除后需要重新申请，确认删除吗？',
      confirmLabel: '确认删除',
      look: { icon: 'trash-can-outline', color: DIALOG_DANGER },
      failed: '删除失败',
      send: () => deletePeipeiService({ id }),
      take: () => changeServices((all) => all.filter((service) => service.id !== id)),
      isDone: () => !find(id),
    });

  const openEditor = (service: PeipeiService) =>
    prepare(service.id, async () => {
      const draft = prepareServiceDraft(service);
      await draft.catch(() => {});
      // It doesn't lay itself over what the companion has turned to meanwhile.
      if (!navigation.isFocused() || isOpen()) return;
      await draft.then(open, (error) => warn(EDIT, errorText(error, '服务详情加载失败')));
    });

  async function isSaved(edit: ServiceEdit) {
    const service = find(String(edit.id));
    return service?.status === UNDER_REVIEW && holds(await prepareServiceDraft(service), edit);
  }

  async function handleSave(edit: ServiceEdit) {
    const end = await save('edit', {
      send: () => updatePeipeiService(edit),
      isHarmless: true,
      // No reply names the pictures.
      isDone: edit.images ? undefined : () => isSaved(edit),
      done: () => '修改成功，等待审核',
      failed: '服务修改失败',
    });
    if (end?.is === 'done') opening?.onClose();
    if (end?.isSeen) (end.is === 'done' ? tell : warn)(EDIT, end.text);
  }

  const drawService = (service: PeipeiService) => (
    <ServiceCard
      service={service}
      preparingId={preparingId}
      onDelete={() => askToDelete(service)}
      onEdit={() => openEditor(service)}
      onTogglePause={() => askToTogglePause(service)}
    />
  );

  function header({ info, frozen }: Workspace) {
    const hidesIncome = [userId, info.id].some((id) => PEIPEI_CENTER_INCOME_HIDDEN_ACCOUNT_IDS.has(id));
    return (
      <View style={styles.header}>
        {hidesIncome ? (
          <Dark.Card>
            <QuickActions />
          </Dark.Card>
        ) : (
          <MoneyCard balance={info.gift_money} total={info.money_total} frozen={frozen} />
        )}
        <View style={styles.head}>
          <View style={styles.heading}>
            <Dark.Heading text="我的服务" />
          </View>
          <Dark.Button look="soft" isSmall label="一键暂停" onPress={() => askToPauseAll(1)} />
          <Dark.Button isSmall label="一键开启" onPress={() => askToPauseAll(0)} />
        </View>
      </View>
    );
  }

  const services = servicesIn(load);
  return (
    <DarkPage>
      <AppPageHeader title="陪陪中心" backgroundColor="transparent" rightContent={<RulesButton />} />
      <RowList
        load={load}
        rows={services}
        drawRow={drawService}
        header={load.is === 'ready' ? header(load.data) : undefined}
        empty={
          load.is === 'ready' ? (
            <PageState
              is="empty"
              kit={Dark}
              icon="game-controller-outline"
              text="暂无服务"
              hint="完成大神认证后可在这里管理服务"
            />
          ) : (
            <Dark.Card>
              <Waiting load={load} loading="正在加载陪陪中心" failed="陪陪中心加载失败" onRetry={loadAnew} />
            </Dark.Card>
          )
        }
        footer={services.length > 0 ? <Text style={[texts.support, styles.end]}>没有更多了</Text> : null}
        onRefresh={refresh}
      />
      {opening && <EditServiceDialog key={key} {...opening} isSaving={saving !== null} onSave={handleSave} />}
      {dialog}
    </DarkPage>
  );
}

const RulesButton = () => (
  <Press accessibilityLabel={RULES.title} hitSlop={10} onPress={() => openRoute(policyHref(RULES))}>
    <Ionicons name="help-circle-outline" size={24} color={Dark.skin.text} />
  </Press>
);

const styles = StyleSheet.create({
  header: { gap: 20, paddingBottom: 12 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  heading: { flex: 1 },
  end: { paddingVertical: 20, textAlign: 'center' },
});
