import { crestTitles } from '../art/crest.ts';
import { type Asked, Refusal, Said, fileAddress, text, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import { gameOfProject } from '../tournaments/tournaments.ts';
import type { Calls, World } from '../world.ts';
import { type Profile, type Seat, type TemporaryTeam, isRecruiting, roleIn } from './temporary-teams.ts';

const TOURNAMENT = '/api/tournament';

const logos = crestTitles.map((title, index) => ({ id: index + 1, logo_url: `/pictures/crest/${index}.svg`, title }));

const auditRecord = (team: TemporaryTeam) => ({
  team_id: team.id,
  audit_status: Number(team.isSubmitted),
  recruit_status: Number(isRecruiting(team)),
});

export const temporaryTeamRecord = (team: TemporaryTeam) => ({
  ...auditRecord(team),
  team_name: team.name,
  team_logo: team.logo,
  team_intro: team.intro,
  member_count: team.members.length,
  member_limit: team.project.teamSize,
});

function readProfile(asked: Asked, longestName: number, longestIntro: number): Profile {
  const [name, intro] = [text(asked.team_name), text(asked.team_intro)];
  if (!name) throw new Refusal('请输入战队名称');
  if (name.length > longestName) throw new Refusal(`战队名称最多 ${longestName} 个字`);
  if (intro.length > longestIntro) throw new Refusal(`战队简介最多 ${longestIntro} 个字`);
  return { name, intro, logo: fileAddress(asked.team_logo) };
}

function ledBy(me: Person, team: TemporaryTeam): TemporaryTeam {
  if (roleIn(team, me) !== 'captain') throw new Refusal('只有队长可以进行此操作');
  return team;
}

export function temporaryTeamCalls({ open, signedIn }: Calls, { tournaments, temporaryTeams, gameRecords }: World) {
  function findTeam({ team_id }: Asked): TemporaryTeam {
    const team = temporaryTeams.byId(whole(team_id));
    if (!team) throw new Refusal('战队不存在');
    return team;
  }

  /** In either list, unless one is named. */
  function findSeat({ member_id }: Asked, list?: 'members' | 'applications') {
    const found = temporaryTeams.seatById(whole(member_id));
    if (found && (!list || found.team[list].includes(found.seat))) return found;
    throw new Refusal(list === 'applications' ? '该申请已处理' : '该成员已不在战队中');
  }

  function seatRecord({ id, player, since }: Seat, { captain, project }: TemporaryTeam) {
    const { standing } = gameRecords.of(player, project.game);
    return {
      member_id: id,
      user_id: player.id,
      nickname_snapshot: player.nickname,
      avatar: player.avatar,
      is_captain: Number(player.id === captain.id),
      create_time: since,
      game_record: standing && {
        role_name: standing.role,
        game_nickname: standing.nickname,
        level_name: standing.level,
        mmr: standing.mmr,
        kd: standing.kd,
      },
    };
  }

  open.get(`${TOURNAMENT}/teamLogos`, () => ({ list: logos }));

  signedIn.post(`${TOURNAMENT}/createTeam`, (asked, me) => {
    const tournament = tournaments.byId(whole(asked.comp_id));
    if (!tournament) throw new Refusal('赛事不存在或已下架');
    const projects = text(asked.category_ids)
      .split(',')
      .map((id) => {
        const project = tournament.projects.find((one) => one.id === whole(id));
        if (project?.kind !== 'friends') throw new Refusal('所选项目不支持创建赛事临时战队');
        return project;
      });
    temporaryTeams.found(me, tournament, [...new Set(projects)], readProfile(asked, 12, 60));
  });

  signedIn.get(`${TOURNAMENT}/teamDetail`, (asked, me) => {
    const team = findTeam(asked);
    const { tournament, project } = team;
    const role = roleIn(team, me);
    return {
      team: temporaryTeamRecord(team),
      comp: { comp_title: tournament.name },
      game: { music_id: project.game, music_name: gameOfProject(project).title },
      category: {
        category_name: project.name,
        signup_start_time: tournament.signup.from,
        signup_end_time: tournament.signup.to,
      },
      members: team.members.map((seat) => seatRecord(seat, team)),
      applications: role === 'captain' ? team.applications.map((seat) => seatRecord(seat, team)) : [],
      current_user_role: role,
    };
  });

  // A captain sees the record of the team's own game, whichever is asked for.
  signedIn.get(`${TOURNAMENT}/memberGameRecord`, (asked, me) => {
    const { team, seat } = findSeat(asked);
    const record = gameRecords.of(seat.player, ledBy(me, team).project.game);
    return { record_images: record.images, record_text: record.text };
  });

  signedIn.post(`${TOURNAMENT}/updateTeam`, (asked, me) => {
    Object.assign(ledBy(me, findTeam(asked)), readProfile(asked, 20, 200));
  });

  signedIn.post(`${TOURNAMENT}/applyTeam`, (asked, me) => temporaryTeams.apply(findTeam(asked), me));

  signedIn.post(`${TOURNAMENT}/leaveTeam`, (asked, me) => {
    const { team, seat } = findSeat(asked, 'members');
    if (seat.player.id !== me.id) throw new Refusal('只能退出自己所在的战队');
    temporaryTeams.release(team, seat);
  });

  signedIn.post(`${TOURNAMENT}/removeTeamMember`, (asked, me) => {
    const { team, seat } = findSeat(asked, 'members');
    temporaryTeams.release(ledBy(me, team), seat);
  });

  signedIn.post(`${TOURNAMENT}/reviewTeamMember`, (asked, me) => {
    const { team, seat } = findSeat(asked, 'applications');
    ledBy(me, team);
    if (asked.action === 'approve') temporaryTeams.accept(team, seat);
    else if (asked.action === 'reject') temporaryTeams.reject(team, seat);
    else throw new Refusal('请选择通过或拒绝');
  });

  signedIn.post(`${TOURNAMENT}/submitTeamAudit`, (asked, me) => {
    const team = ledBy(me, findTeam(asked));
    temporaryTeams.submit(team);
    return new Said('报名资格审核已提交，请等待赛事方审核', auditRecord(team));
  });

  signedIn.post(`${TOURNAMENT}/withdrawTeamAudit`, (asked, me) => temporaryTeams.withdraw(ledBy(me, findTeam(asked))));
}
