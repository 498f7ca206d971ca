// The calls of a tournament's temporary teams. The user's own list of them is the tournaments area's.
import { accountGet, accountPost, accountPostReply } from '@/core/api/account-call';
import { type NumberOrText, ensureSuccess } from '@/core/api/envelope';
import { type Fields, asText, listOf, orNull, recordOf } from '@/core/api/readers';
import { api } from '@/core/api/request';
import { readGameRecord, readTeamAudit, readTeamDetail, readTeamLogo } from '@/features/tournaments/records';

type Id = NumberOrText;
type Options = { signal?: AbortSignal };

/** Anyone may make this one: it never carries the session token. */
export async function getTournamentTeamLogos(query?: Fields, options?: Options) {
  const reply = await api.get('/api/tournament/teamLogos', { ...options, query });
  return recordOf({ list: listOf(readTeamLogo) })(ensureSuccess(reply, '战队头像加载失败'));
}

export const getTournamentTeamDetail = async (query: { team_id: Id }, options?: Options) =>
  readTeamDetail(await accountGet('/api/tournament/teamDetail', query, '战队详情加载失败', options));

export async function getTournamentMemberGameRecord(
  { member_id, music_id }: { member_id: Id; music_id?: Id },
  options?: Options,
) {
  const query = { member_id, music_id };
  return readGameRecord(await accountGet('/api/tournament/memberGameRecord', query, '成员战绩资料加载失败', options));
}

const posting = (path: string, failed: string) => (body: Fields) => accountPost(path, body, failed);

export const createTournamentTeam = posting('/api/tournament/createTeam', '创建小队失败');
export const applyTournamentTeam = posting('/api/tournament/applyTeam', '申请加入队伍失败');
export const leaveTournamentTeam = posting('/api/tournament/leaveTeam', '退出战队失败');
export const removeTeamMember = posting('/api/tournament/removeTeamMember', '移除成员失败');
export const reviewTeamMember = posting('/api/tournament/reviewTeamMember', '审核操作失败');

type TeamEdit = { team_id: Id; team_name: string; team_intro?: string | null; team_logo?: string | null };

const asTeamTexts = recordOf({ team_id: asText, team_name: asText, team_intro: asText, team_logo: asText });

export const updateTournamentTeam = (team: TeamEdit) =>
  accountPost('/api/tournament/updateTeam', asTeamTexts(team), '战队资料更新失败');

/** The whole reply: its text is shown, and its data changes the team on show. */
export async function submitTournamentTeamAudit({ team_id }: { team_id: Id }) {
  const body = { team_id: String(team_id) };
  const reply = await accountPostReply('/api/tournament/submitTeamAudit', body, '报名资格审核提交失败');
  return recordOf({ msg: asText, data: orNull(readTeamAudit) })(reply);
}

export const withdrawTournamentTeamAudit = ({ team_id }: { team_id: Id }) =>
  accountPost('/api/tournament/withdrawTeamAudit', { team_id: String(team_id) }, '报名资格审核撤回失败');
