import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { createDeeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { useStore } from '@/core/store';
import { Dark } from '@/ui/kits';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';

import { getGuildCenter, getMyGuild, restartGuildApplication, submitGuildApplication } from '../api';
import { useActionDialog } from '../kit/action-dialog';
import { Waiting } from '../kit/waiting';
import { texts } from '../texts';
import {
  ApplicationForm,
  type GuildApplication,
  JoinedGuildPanel,
  OwnGuildPanel,
  StatusPanel,
  canRestart,
} from './centre-panels';
import { GUILD_LOOK, GuildPage, Portrait } from './pieces';
import { type MyGuildMembership, type GuildCenterData, GuildStatus, type GuildTeam } from './records';

const BLANK: GuildApplication = { title: '', dec: '' };

/** Whoever leaves meanwhile and comes back finds it running. */
const founding = createDeeds<'submit' | 'restart'>(toastEnd);

type Centre = GuildCenterData & { joined: MyGuildMembership | null };

async function askCentre(): Promise<Centre> {
  const [centre, joined] = await Promise.all([getGuildCenter(), getMyGuild()]);
  return { ...centre, joined };
}

export function GuildCenterScreen() {
  const [load, loader] = useLoader<Centre>(accountSessionGuard);
  const [application, setApplication] = useState(BLANK);

  const reload = useCallback(
    (step: 'first' | 'refresh' = 'first') => loader.load(step, askCentre, { drop: 'now' }),
    [loader],
  );
  const readAgain = () => loader.load('quiet', askCentre, { drop: 'if it fails' });
  const [running, run] = useDeeds({ get: loader.get, readAgain }, founding);
  const { end } = useStore(founding);
  const { tell, dialog } = useActionDialog(null);
  useEffect(() => void reload(), [reload]);

  // Whoever pressed: this may be the second screen since. A doubt waits until it is in front again.
  useFocusEffect(
    useCallback(() => {
      if (end?.text) tell('公会中心', end.text, GUILD_LOOK);
      if (end) founding.forget();
    }, [end, tell]),
  );

  function teamNow() {
    const now = loader.get();
    return now.is === 'ready' ? now.data.team : null;
  }

  async function handleSubmit() {
    if (!application.title.trim() || !application.dec.trim()) {
      return tell('公会中心', '名称必填，介绍必填', GUILD_LOOK);
    }
    const ended = await run('submit', {
      send: () => submitGuildApplication(application),
      // Another device may have founded one of its own.
      isDone: () => teamNow()?.title === application.title.trim() && teamNow()?.dec === application.dec.trim(),
      done: () => '申请成功，等待审核',
      failed: '公会申请提交失败',
    });
    if (ended?.is === 'done') setApplication(BLANK);
  }

  function handleRestart({ id, title, dec }: GuildTeam) {
    if (!id) return;
    // First, as a lost answer may be all that tells of it.
    setApplication({ title, dec });
    void run('restart', {
      // Starting over deletes the guild, and it may have been approved meanwhile.
      prepare: async () => {
        await loader.load('quiet', askCentre);
        const failure = lastFailure(loader.get());
        if (failure) throw failure.error;
        const team = teamNow();
        if (team?.id !== id || !canRestart(team)) throw new Refusal('申请状态已变化');
      },
      send: () => restartGuildApplication({ id }),
      isDone: () => teamNow()?.id !== id,
      failed: '重新申请失败',
    });
  }

  function panel({ team, joined }: Centre) {
    const isBusy = running !== null;
    if (team.status === GuildStatus.approved) return <OwnGuildPanel team={team} />;
    if (team.status !== GuildStatus.none)
      return <StatusPanel team={team} isBusy={isBusy} onRestart={() => handleRestart(team)} />;
    if (joined) return <JoinedGuildPanel guild={joined} />;
    return <ApplicationForm value={application} isBusy={isBusy} onChange={setApplication} onSubmit={handleSubmit} />;
  }

  return (
    <GuildPage title="公会中心">
      <KeyboardAvoidingView behavior="padding" style={styles.wide}>
        <ResponsiveScreen
          keyboardShouldPersistTaps="handled"
          refreshing={runningStep(load) === 'refresh'}
          onRefresh={() => reload('refresh')}
        >
          {load.is === 'ready' ? (
            <View style={styles.column}>
              <Dark.Card style={styles.person}>
                <Portrait source={load.data.userInfo.avatar} of="person" />
                <Text style={[texts.name, styles.wide]}>{load.data.userInfo.nickname}</Text>
              </Dark.Card>
              {panel(load.data)}
            </View>
          ) : (
            <Waiting
              retryLabel="重试"
              load={load}
              loading="正在加载公会中心"
              failed="公会中心加载失败"
              onRetry={() => reload()}
            />
          )}
        </ResponsiveScreen>
      </KeyboardAvoidingView>
      {dialog}
    </GuildPage>
  );
}

const styles = StyleSheet.create({
  wide: { flex: 1 },
  column: { gap: 10 },
  person: { flexDirection: 'row', alignItems: 'center' },
});
