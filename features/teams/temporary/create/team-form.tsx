import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Load } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { createTournamentTeam, getMyTournamentTeams } from '@/features/tournaments/api';
import type {
  MyTournamentTeamItem,
  TournamentBootstrap,
  TournamentDictEntry,
  TournamentTeamLogo,
} from '@/features/tournaments/records';
import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { useDeeds } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';

import { PLATES, type Result, ResultDialog } from '../kit/result-dialog';
import { Agreement } from './agreement';
import { GameOptions, LogoOptions, ProjectOptions } from './options';
import { type TeamOptions, firstChoiceOf, isStillOpen, projectsOfGame, toggleProject } from './rules';

const LONGEST_NAME = 12;
const LONGEST_INTRO = 60;

const LATEST = { page: 1, limit: 10, role: 'all', audit_status: '' };
const CREATED = '赛事临时战队创建成功，可继续邀请队员报名参赛';

type TeamFormProps = {
  compId: string;
  categoryId: string;
  tournament: TournamentBootstrap;
  options: TeamOptions;
  logos: Load<TournamentTeamLogo[]>;
  statusLabels: TournamentDictEntry[];
  /** Once the user has seen that it worked. */
  onCreated: () => void;
};

export function TeamForm({ compId, categoryId, tournament, options, logos, statusLabels, onCreated }: TeamFormProps) {
  const [chosenLogo, setChosenLogo] = useState('');
  const [name, setName] = useState('');
  const [intro, setIntro] = useState('');
  const [choice, setChoice] = useState(() => firstChoiceOf(options, categoryId));
  const [hasAgreed, setHasAgreed] = useState(false);
  const [result, setResult] = useState<Result | null>(null);
  const [, mine] = useLoader<MyTournamentTeamItem[]>();
  const readMine = () => mine.load('quiet', async (signal) => (await getMyTournamentTeams(LATEST, { signal })).list);
  const [running, run] = useDeeds({ get: mine.get, readAgain: readMine });
  /** The ids of the user's teams before the last attempt. */
  const known = useRef<string[] | null>(null);

  const logo = chosenLogo || (logos.is === 'ready' && logos.data[0]?.logo_url) || '';
  const isComplete = logo !== '' && name.trim() !== '' && choice.projectIds.length > 0 && hasAgreed;

  const fail = (message: string) => setResult({ title: '创建失败', message, hasFailed: true });

  function teamsNow() {
    const now = mine.get();
    return now.is === 'ready' ? now.data.map(({ team }) => team) : null;
  }

  async function handleSubmitPress() {
    if (!isStillOpen(tournament, choice)) return fail('所选项目不支持创建赛事临时战队或报名已关闭');
    const team_name = name.trim();
    const isCreated = () =>
      !!known.current &&
      !!teamsNow()?.some((team) => team.team_name === team_name && !known.current?.includes(team.team_id));
    const end = await run('create', {
      prepare: async () => {
        await readMine();
        known.current = teamsNow()?.map(({ team_id }) => team_id) ?? null;
      },
      send: () =>
        createTournamentTeam({
          comp_id: compId,
          category_ids: choice.projectIds.join(','),
          team_logo: logo,
          team_name,
          team_intro: intro.trim(),
        }),
      take: () => {},
      isDone: isCreated,
      done: () => CREATED,
      failed: '创建赛事临时战队失败',
    });
    if (!end) return;
    if (end.is === 'done' || isCreated()) setResult({ title: '创建成功', message: CREATED });
    else fail(end.text);
  }

  function closeResult() {
    setResult(null);
    if (result && !result.hasFailed) onCreated();
  }

  return (
    <>
      <Dark.Card>
        <View style={styles.logoHead}>
          <View style={styles.rule} />
          <Heading title="队伍头像" />
          <View style={styles.rule} />
        </View>
        <LogoOptions logos={logos} chosen={logo} onChoose={setChosenLogo} />
        <View style={styles.divider} />
        <FormSection icon="flag-variant-outline" title="临时战队名称">
          <Dark.Field
            accessibilityLabel="临时战队名称"
            placeholder="请输入临时战队名称（2-12个字）"
            maxLength={LONGEST_NAME}
            value={name}
            onChangeText={setName}
          />
        </FormSection>
        <FormSection icon="text-box-outline" title="临时战队简介">
          <Dark.Field
            multiline
            accessibilityLabel="临时战队简介"
            placeholder="请输入临时战队简介或招募说明"
            maxLength={LONGEST_INTRO}
            value={intro}
            onChangeText={setIntro}
          />
        </FormSection>
        <FormSection icon="gamepad-variant-outline" title="游戏选择">
          <GameOptions
            games={options.games}
            chosen={choice.gameId}
            onChoose={(gameId) => setChoice({ gameId, projectIds: [] })}
          />
        </FormSection>
        <FormSection icon="trophy-outline" title="赛事选择">
          <ProjectOptions
            projects={projectsOfGame(options, choice.gameId)}
            choice={choice}
            statusLabels={statusLabels}
            onToggle={(id) => setChoice((now) => toggleProject(now, id))}
          />
        </FormSection>
      </Dark.Card>
      <Agreement rules={tournament.info.rule_text} hasAgreed={hasAgreed} onChange={setHasAgreed} />
      <Dark.Button
        label="创建赛事临时战队"
        busy={running !== null && '创建中'}
        disabled={!isComplete}
        onPress={handleSubmitPress}
      />
      <ResultDialog result={result} successIcon="check-circle" failureColor={PLATES.darkRed} onClose={closeResult} />
    </>
  );
}

const Heading = ({ title }: { title: string }) => (
  <Text accessibilityRole="header" style={styles.heading}>
    {title}
  </Text>
);

const FormSection = ({ icon, title, children }: { icon: MaterialIconName; title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <View style={styles.sectionHead}>
      <MaterialCommunityIcons name={icon} size={18} color={Dark.skin.onSoft} />
      <Heading title={title} />
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  heading: { color: Dark.skin.text, fontSize: 15, lineHeight: 22, fontWeight: '800' },
  logoHead: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10 },
  rule: { width: 32, height: 1, backgroundColor: Dark.skin.line },
  divider: { height: 1, marginTop: 6, backgroundColor: Dark.skin.line },
  section: { gap: 8, marginTop: 6 },
  sectionHead: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
