import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { readDictLabel } from '@/features/tournaments/dictionary';
import { resolveOptionalMedia } from '@/features/tournaments/media';
import type {
  TournamentDictEntry,
  TournamentGame,
  TournamentProject,
  TournamentTeamLogo,
} from '@/features/tournaments/records';
import { FittedText } from '@/ui/fitted-text';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { InlineState } from '../kit/inline-state';
import { type Choice, buildCategoryItems } from './rules';

type OneOf = { chosen: string; onChoose: (value: string) => void };

type LogoOptionsProps = OneOf & { logos: Load<TournamentTeamLogo[]>; onRetry: () => void };

export function LogoOptions({ logos, chosen, onChoose, onRetry }: LogoOptionsProps) {
  if (logos.is !== 'ready') {
    return (
      <View style={styles.noLogos}>
        {logos.is === 'loading' ? (
          <InlineState isLoading text="队伍头像加载中" />
        ) : (
          <>
            <InlineState hasFailed text={errorText(logos.error, '战队头像加载失败')} />
            <Dark.Button look="soft" label="重试" onPress={onRetry} />
          </>
        )}
      </View>
    );
  }
  if (logos.data.length === 0) return <InlineState text="暂无可选队伍头像" />;
  return (
    <View style={styles.logos}>
      {logos.data.map(({ id, logo_url, title }) => (
        <TeamLogoOptionButton
          key={id}
          title={title || '队伍头像'}
          image={logo_url}
          isChosen={logo_url === chosen}
          onPress={() => onChoose(logo_url)}
        />
      ))}
    </View>
  );
}

export function GameOptions({ games, chosen, onChoose }: OneOf & { games: TournamentGame[] }) {
  if (games.length === 0) return <InlineState text="暂无可选游戏" />;
  return (
    <View style={styles.games}>
      {games.map(({ comp_game_id, music_name, music_image }) => (
        <GameOptionButton
          key={comp_game_id}
          title={music_name}
          image={music_image}
          isChosen={comp_game_id === chosen}
          onPress={() => onChoose(comp_game_id)}
        />
      ))}
    </View>
  );
}

type ProjectOptionsProps = {
  projects: TournamentProject[];
  choice: Choice;
  statusLabels: TournamentDictEntry[];
  onToggle: (id: string) => void;
};

export function ProjectOptions({ projects, choice, statusLabels, onToggle }: ProjectOptionsProps) {
  const named = buildCategoryItems(projects);
  if (!choice.gameId) return <InlineState text="请先选择游戏" />;
  if (named.length === 0) return <InlineState text="当前游戏暂无团体赛项目" />;
  return named.map(({ category_id, category_name, team_size, signup_status }) => (
    <CategoryOptionButton
      key={category_id}
      title={category_name}
      teamSize={team_size}
      status={readDictLabel(statusLabels, signup_status)}
      isChosen={choice.projectIds.includes(category_id)}
      onPress={() => onToggle(category_id)}
    />
  ));
}

type OptionProps = { title: string; isChosen: boolean; onPress: () => void };

const TeamLogoOptionButton = ({ title, image, isChosen, onPress }: OptionProps & { image: string }) => (
  <Press
    accessibilityRole="radio"
    accessibilityLabel={title}
    aria-checked={isChosen}
    style={[styles.ring, isChosen && styles.chosen]}
    onPress={onPress}
  >
    <Picture
      source={image}
      standIn={<MaterialCommunityIcons name="shield-outline" size={26} color={Dark.skin.onSoft} />}
      style={styles.logo}
    />
    {isChosen && (
      <View style={styles.badge}>
        <MaterialCommunityIcons name="check" size={14} color="#FFFFFF" />
      </View>
    )}
  </Press>
);

const GameOptionButton = ({ title, image, isChosen, onPress }: OptionProps & { image: string }) => (
  <Press
    accessibilityRole="radio"
    accessibilityLabel={title}
    aria-checked={isChosen}
    style={[styles.option, styles.game, isChosen && styles.chosen]}
    onPress={onPress}
  >
    <Picture
      source={resolveOptionalMedia(image)}
      standIn={<MaterialCommunityIcons name="gamepad-variant" size={20} color={Dark.skin.onSoft} />}
      style={styles.gamePicture}
    />
    <FittedText minimumFontScale={0.75} style={styles.title}>
      {title}
    </FittedText>
  </Press>
);

type CategoryOptionProps = OptionProps & { teamSize: number; status: string };

const CategoryOptionButton = ({ title, teamSize, status, isChosen, onPress }: CategoryOptionProps) => (
  <Press
    accessibilityRole="checkbox"
    aria-checked={isChosen}
    style={[styles.option, isChosen && styles.chosen]}
    onPress={onPress}
  >
    <Dark.Tick isOn={isChosen} />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      {teamSize > 0 && <Text style={styles.size}>队伍人数：{teamSize}</Text>}
    </View>
    {!!status && <Dark.Tag text={status} />}
  </Press>
);

const styles = StyleSheet.create({
  // As high as the dozen that mostly comes, so that the fields below stay where they are.
  noLogos: { minHeight: 212, justifyContent: 'center' },
  logos: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  ring: { padding: 2, borderWidth: 2, borderColor: 'transparent', borderRadius: 32 },
  logo: { width: 56, height: 56, borderRadius: 28, backgroundColor: Dark.skin.soft },
  badge: {
    position: 'absolute',
    right: -3,
    bottom: -3,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: '#7C3AED',
  },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: 12,
    backgroundColor: Dark.skin.inset,
  },
  chosen: { borderColor: Dark.skin.onSoft, backgroundColor: Dark.skin.soft },
  games: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 8 },
  game: { width: '48.5%' },
  gamePicture: { width: 34, height: 34, borderRadius: 9, backgroundColor: Dark.skin.soft },
  texts: { flex: 1 },
  title: { ...TEXT.body, flexShrink: 1, color: Dark.skin.text, fontWeight: '700' },
  size: { ...TEXT.note, color: Dark.skin.muted },
});
