import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { failureTitle } from '@/core/deeds';
import type { Load } from '@/core/loading/loader';
import type { TournamentBootstrap, TournamentDictEntry, TournamentTeamLogo } from '@/features/tournaments/records';
import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { PLATES, type Result, ResultDialog } from '../kit/result-dialog';
import { Agreement } from './agreement';
import { GameOptions, LogoOptions, ProjectOptions } from './options';
import { type TeamOptions, firstChoiceOf, isStillOpen, projectsOfGame, toggleProject } from './rules';
import { useFounding } from './use-founding';

const LONGEST_NAME = 12;
const LONGEST_INTRO = 60;

type TeamFormProps = {
  compId: string;
  categoryId: string;
  tournament: TournamentBootstrap;
  options: TeamOptions;
  logos: Load<TournamentTeamLogo[]>;
  onRetryLogos: () => void;
  statusLabels: TournamentDictEntry[];
  /** Once the user has seen that it worked. */
  onCreated: () => void;
};

export function TeamForm({
  compId,
  categoryId,
  tournament,
  options,
  logos,
  onRetryLogos,
  statusLabels,
  onCreated,
}: TeamFormProps) {
  const [chosenLogo, setChosenLogo] = useState('');
  const [name, setName] = useState('');
  const [intro, setIntro] = useState('');
  const [choice, setChoice] = useState(() => firstChoiceOf(options, categoryId));
  const [hasAgreed, setHasAgreed] = useState(false);
  const [result, setResult] = useState<Result | null>(null);
  const [isFounding, found] = useFounding();

  const logo = chosenLogo || (logos.is === 'ready' && logos.data[0]?.logo_url) || '';
  const isComplete = logo !== '' && name.trim() !== '' && choice.projectIds.length > 0 && hasAgreed;

  async function handleSubmitPress() {
    const end = isStillOpen(tournament, choice)
      ? await found({
          comp_id: compId,
          category_ids: choice.projectIds.join(','),
          team_logo: logo,
          team_name: name.trim(),
          team_intro: intro.trim(),
        })
      : ({ is: 'refused', text: '所选项目不支持创建赛事临时战队或报名已关闭' } as const);
    if (!end) return;
    const hasFailed = end.is !== 'done';
    setResult({ title: hasFailed ? failureTitle(end, '创建失败') : '创建成功', message: end.text, hasFailed });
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
        <LogoOptions logos={logos} chosen={logo} onChoose={setChosenLogo} onRetry={onRetryLogos} />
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
        busy={isFounding && '创建中'}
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
  heading: { ...TEXT.label, color: Dark.skin.text, fontWeight: '800' },
  logoHead: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10 },
  rule: { width: 32, height: 1, backgroundColor: Dark.skin.line },
  divider: { height: 1, marginTop: 6, backgroundColor: Dark.skin.line },
  section: { gap: 8, marginTop: 6 },
  sectionHead: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
