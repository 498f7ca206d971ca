import { useCallback, useEffect, useState } from 'react';
import { KeyboardAvoidingView, View } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { Refusal } from '@/core/errors';
import { runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { useDeeds } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';

import { useActionDialog } from '../action-dialog';
import { getGuildCenter, getMyGuild, restartGuildApplication, submitGuildApplication } from '../api';
import { shared } from '../styles';
import { Waiting } from '../waiting';
import {
  ApplicationForm,
  type GuildApplication,
  JoinedGuildPanel,
  OwnGuildPanel,
  StatusPanel,
  canRestart,
} from './centre-panels';
import { GUILD_LOOK, GuildPage, Portrait, guildStyles } from './pieces';
import { type MyGuildMembership, type GuildCenterData, GuildStatus, type GuildTeam } from './records';

const BLANK: GuildApplication = { title: '', dec: '' };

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
  const [running, run] = useDeeds<'submit' | 'restart'>({ get: loader.get, readAgain });
  const { tell, dialog } = useActionDialog(null);
  const say = (message: string) => tell('公会中心', message, GUILD_LOOK);
  useEffect(() => void reload(), [reload]);

  function teamNow() {
    const now = loader.get();
    return now.is === 'ready' ? now.data.team : null;
  }

  async function handleSubmit() {
    if (!application.title.trim() || !application.dec.trim()) return say('名称必填，介绍必填');
    const end = await run('submit', {
      send: () => submitGuildApplication(application),
      isDone: () => teamNow()?.status === GuildStatus.underReview,
      done: () => '申请成功，等待审核',
      failed: '公会申请提交失败',
    });
    if (end?.is === 'done') setApplication(BLANK);
    if (end) say(end.text);
  }

  async function handleRestart({ id, title, dec }: GuildTeam) {
    if (!id) return;
    const end = await run('restart', {
      // Starting over deletes the guild, and it may have been approved meanwhile.
      prepare: async () => {
        await reload();
        const team = teamNow();
        if (team?.id !== id || !canRestart(team)) throw new Refusal('申请状态已变化');
      },
      send: () => restartGuildApplication({ id }),
      isDone: () => teamNow()?.status === GuildStatus.none,
      failed: '重新申请失败',
    });
    if (end?.is === 'done') setApplication({ title, dec });
    else if (end) say(end.text);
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
      <KeyboardAvoidingView behavior="padding" style={shared.wide}>
        <ResponsiveScreen
          keyboardShouldPersistTaps="handled"
          refreshing={runningStep(load) === 'refresh'}
          onRefresh={() => reload('refresh')}
        >
          {load.is === 'ready' ? (
            <>
              <View style={[shared.card, guildStyles.row, guildStyles.listed]}>
                <Portrait source={load.data.userInfo.avatar} of="person" />
                <Text style={[shared.strong, shared.wide]}>{load.data.userInfo.nickname}</Text>
              </View>
              {panel(load.data)}
            </>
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
