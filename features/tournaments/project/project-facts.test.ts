/*
 * Pins down which signup offer, facts and subtitle a project yields. Raw objects go through
 * readProjectDetail first, so the cases cover the reader and the fact functions together,
 * including text such as '1' that has to become a number. The signup table compares just label and
 * path, and leaves the hint open.
 */
import { readProjectDetail } from '../records';
import { getProjectFacts, getProjectSubtitle, getSignupOffer } from './project-facts';

type Detail = Record<string, object>;

/**
 * Fills in an open signup and type 2, which counts as a team project, so a row states just what
 * differs. The row's project is spread last and overrides these defaults; a row without one
 * spreads undefined, which adds nothing.
 */
const record = ({ project, ...rest }: Detail) =>
  readProjectDetail({ project: { signup_status: 'open', type: 2, ...project }, ...rest });

// Registration outranks project for the lock: 0 over 1 lifts it, '1' over 0 sets it, and null
// leaves the project's 1 standing.
it.each<[string, Detail, string, string | null]>([
  ['squads', { project: { signup_model: 'platform_squad' } }, '立即报名', '/events/squad-signup'],
  ['squads of one', { project: { signup_model: 'platform_squad', type: 1 } }, '立即报名', '/events/squad-signup'],
  ['single players', { project: { signup_model: 'personal', type: '1' } }, '立即报名', '/events/personal-signup'],
  ['friends', { project: { signup_model: 'legacy_team' } }, '暂不可报名', null],
  ['a signup to come', { project: { signup_status: 'upcoming', signup_start_time: 4e9 } }, '报名未开始', null],
  ['a closed signup', { project: { signup_status: 'closed', type: 1 } }, '报名已结束', null],
  [
    'a lock',
    { project: { signup_lock_status: 0, type: 1 }, registration: { signup_lock_status: '1' } },
    '名单已锁定',
    null,
  ],
  [
    'a lock that was lifted',
    { project: { signup_lock_status: 1, type: 1 }, registration: { signup_lock_status: 0 } },
    '立即报名',
    '/events/personal-signup',
  ],
  [
    'an older lock',
    { project: { signup_lock_status: 1 }, registration: { signup_lock_status: null } },
    '名单已锁定',
    null,
  ],
])('offers to sign up as the project takes entries: %s', (_, detail, label, path) => {
  expect(getSignupOffer(record(detail))).toMatchObject({ label, path });
});

/**
 * Local noon on 9 May, as months count from 0. Dividing by 1000 gives the same moment in seconds,
 * so both units must read as one day.
 */
const noon = new Date(2026, 4, 9, 12).getTime();

it.each<[string, Detail, string]>([
  ['比赛时间', { schedule: { start_time: noon / 1000 }, project: { end_time: noon } }, '2026.05.09 - 2026.05.09'],
  ['比赛时间', { schedule: { start_time: 0 }, project: { match_start_time: String(noon) } }, '2026.05.09'],
  ['比赛时间', {}, '以赛事安排为准'],
  ['比赛地点', { project: { participation_mode_config: 'offline' } }, '线下赛场'],
  ['比赛地点', {}, '线上赛场'],
  ['比赛地点', { registration: { participation_mode: '先线上后线下' } }, '线上或线下赛场'],
  ['比赛地点', { schedule: { venue: '' }, competition: { venue: '江城体育馆' } }, '江城体育馆'],
  ['比赛规模', { project: { signup_limit: 32 }, registration: { signup_limit: null } }, '32 支队伍'],
  ['比赛规模', { project: { signup_limit: 32 }, registration: { signup_limit: '0' } }, '不限名额'],
  ['报名费用', { project: { signup_fee_diamonds: 30 }, registration: { fee: 0 } }, '免费'],
  ['报名费用', { project: { signup_fee_diamonds: 30 } }, '30 钻石 / 队'],
  ['报名费用', { project: { signup_fee_diamonds: 30, signup_pricing_mode: 'per_person' } }, '30 钻石 / 人'],
  ['比赛模式', { project: { category_name: '公开组', team_size: 5 } }, '公开组 · 5v5'],
  ['参赛人数', {}, '1 人 / 队（需从战队成员中选择）'],
  [
    '参赛人数',
    { project: { team_size: 5, signup_pricing_mode: 'per_person' } },
    '至少 5 人 / 队，人数无上限（需从战队成员中选择）',
  ],
])('%s of %j: %s', (label, detail, value) => {
  // Picks the tested fact by its label, so the order of the facts is free to change.
  expect(getProjectFacts(record(detail)).find((fact) => fact.label === label)?.value).toBe(value);
});

it('says who plays, and where', () => {
  expect(getProjectSubtitle(record({ project: { type: 1 } }))).toBe('1人出战 · 仅线上');
  expect(getProjectSubtitle(record({ project: { team_size: 0 } }))).toBe('团队人组队 · 仅线上');
});
