import type { MaterialIconName } from '@/ui/icon-names';

/** Where a login leads back to. */
export const TEAMS = '/teams';

export const TEAM_SORT_OPTIONS = [
  { key: 'default', label: '综合排序' },
  { key: 'members', label: '成员人数' },
  { key: 'activity', label: '活跃度' },
] as const;
export type TeamSort = (typeof TEAM_SORT_OPTIONS)[number]['key'];

/** Shown where the service names no channels; those it names take their icons from here. */
export const TEAM_CHANNELS: readonly { key: string; label: string; icon: MaterialIconName }[] = [
  { key: 'all', label: '全部频道', icon: 'forum-outline' },
  { key: 'lobby', label: '队内大厅', icon: 'account-group-outline' },
  { key: 'match', label: '比赛交流', icon: 'sword-cross' },
  { key: 'chat', label: '日常闲聊', icon: 'chat-outline' },
  { key: 'party', label: '组队开黑', icon: 'gamepad-variant-outline' },
  { key: 'recruit', label: '招新申请', icon: 'account-plus-outline' },
  { key: 'notice', label: '管理通知', icon: 'bullhorn-outline' },
];

export const TEAM_ANNOUNCEMENT_MAX = 200;

export const TEAM_LOGO_ICONS: readonly MaterialIconName[] = [
  'crown-outline',
  'atom-variant',
  'triangle-outline',
  'target',
  'fire',
  'star-outline',
  'orbit',
  'flower-outline',
];

export const TEAM_LOGO_COLORS = [
  '#E0A52E',
  '#4A86F0',
  '#EC5F7E',
  '#1FAFA3',
  '#F5823A',
  '#E0A52E',
  '#8A5CF0',
  '#EE6FB4',
];

/** By the place in the list: the higher, the hotter. */
export const TEAM_HEAT_TAG_COLORS = [
  '#F4502E',
  '#E5294F',
  '#DC2F5A',
  '#F07A1E',
  '#EE8422',
  '#DC2F5A',
  '#8A5CF0',
  '#4A7DF0',
  '#4A7DF0',
  '#4A7DF0',
];

/** Every other role is "成员". */
export const TEAM_ROLE_LABELS: ReadonlyMap<string, string> = new Map([
  ['captain', '队长'],
  ['vice_captain', '副队长'],
  ['core', '核心成员'],
]);

/** Of the content column and of the header's content. */
export const TEAM_PAGE_WIDTH = 680;
