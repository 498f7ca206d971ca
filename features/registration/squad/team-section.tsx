/*
 * Draws the team's part of the signup page from the view it is handed. Without squads, the team
 * summary gets a card of its own, with a row to create the first squad if that is allowed. With
 * squads, the summary goes to each squad card and the create row moves below them. A note appears
 * when signup is closed but the project is not cancelled, and the fee block comes last, for a
 * captain with an active squad.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { resolveOptionalMedia } from '@/features/tournaments/media';
import { Light } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { look } from '../kit/look';
import { type SquadTeam, squadTeamPicture } from '../squad-records';
import { FeeBlock } from './fee-block';
import type { SignupView } from './signup-state';
import { SquadCard } from './squad-card';
import type { SignupProps } from './use-squad-signup';

/**
 * `page` keeps both `view` and `signup`, so spreading it hands the child sections everything they
 * need to draw and to act.
 */
export function TeamSection({ team, ...page }: SignupProps & { team: SquadTeam }) {
  const { view } = page;
  const { shownSquads, captain, signupOpen, nextSquadNo } = view;
  // Made once and placed in one of two ways: directly in the card for a team without squads, or as
  // a prop of each squad card.
  const summary = <TeamSummary team={team} view={view} />;
  // A `nextSquadNo` of 0 hides the create row even while signup is open, so `createSquad` is not
  // offered without a squad number.
  const canCreate = captain && signupOpen && nextSquadNo > 0;
  const hasSquads = shownSquads.length > 0;

  return (
    <>
      {!hasSquads && (
        <Light.Card>
          {summary}
          {canCreate && (
            <>
              <View style={look.line} />
              <CreateRow
                {...page}
                title={`建立第${nextSquadNo}队`}
                hint="选择战队成员，组成参赛小队"
                label={view.busyKey === `create-${nextSquadNo}` ? '创建中' : '开始'}
              />
            </>
          )}
        </Light.Card>
      )}
      {!signupOpen && !view.projectCancelled && (
        <Text style={[look.muted, styles.closed]}>
          {view.feeKnown
            ? '当前项目未开放报名或名单已锁定；未锁定的已有报名可按规则撤回。'
            : '报名费用尚未确认，请重新加载。'}
        </Text>
      )}
      {shownSquads.map((squad) => (
        <SquadCard key={squad.id} {...page} squad={squad} teamSummary={summary} />
      ))}
      {hasSquads && canCreate && (
        <Light.Card>
          <CreateRow {...page} title={`继续报名第${nextSquadNo}队`} hint="选择另一组战队成员参赛" label="开始" />
        </Light.Card>
      )}
      {captain && view.activeSquad && <FeeBlock {...page} />}
    </>
  );
}

/**
 * The whole row is one press that leads to the team's page.
 */
function TeamSummary({ team, view }: { team: SquadTeam; view: SignupView }) {
  const picture = squadTeamPicture(team);
  // Used twice, as the visible last line and as the description of the press, so the two cannot
  // differ.
  const facts = `${view.teamMemberCount} 名成员 · 已报名 ${view.registeredSquadCount} 支小队`;
  return (
    <Press
      accessibilityLabel={`查看所属战队${team.name}`}
      description={facts}
      style={look.row}
      onPress={() => openRoute({ pathname: '/teams', params: { teamId: String(team.id) } })}
    >
      <Picture
        source={resolveOptionalMedia(picture)}
        standIn={<Ionicons name="shield-half" size={26} color={Light.skin.onSoft} />}
        style={look.picture}
      />
      <View style={look.grow}>
        <Text style={look.muted}>所属战队</Text>
        <Text numberOfLines={1} style={look.strong}>
          {team.name}
        </Text>
        <Text numberOfLines={1} style={look.muted}>
          {facts}
        </Text>
      </View>
      <Ionicons name="chevron-forward" size={18} color={Light.skin.muted} />
    </Press>
  );
}

/**
 * The button takes the squad number from the view, not from the title. Both come from the same
 * view: with `nextSquadNo` 2 the title names squad 2 and the press calls `createSquad(2)`. While
 * `view.busy` holds, the button is disabled, so no second creation starts from here.
 */
function CreateRow({ view, signup, title, hint, label }: SignupProps & Record<'title' | 'hint' | 'label', string>) {
  return (
    <View style={look.row}>
      <View style={look.grow}>
        <Text style={look.strong}>{title}</Text>
        <Text style={look.muted}>{hint}</Text>
      </View>
      <Light.Button isSmall label={label} disabled={view.busy} onPress={() => signup.createSquad(view.nextSquadNo)} />
    </View>
  );
}

const styles = StyleSheet.create({
  closed: { paddingHorizontal: 8, textAlign: 'center' },
});
