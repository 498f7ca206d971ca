/*
 * Switches between the list of teams and the user's own team; the caller holds the selected view.
 */
import { TabRow } from '@/ui/controls/tab-row';

import { Team } from '../kit';
import type { TeamsView } from '../page/overview';

/**
 * The literal keys must match the values of TeamsView.
 */
const TABS = [
  { key: 'list', label: '战队列表' },
  { key: 'mine', label: '我的战队' },
] as const;

export const TeamViewTabs = ({ view, onChange }: { view: TeamsView; onChange: (view: TeamsView) => void }) => (
  <TabRow tabs={TABS} selected={view} look={Team.tabs.pill} onSelect={onChange} />
);
