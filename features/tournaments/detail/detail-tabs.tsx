import { TabRow } from '@/ui/controls/tab-row';
import { Light } from '@/ui/kits';

const tabs = [
  { key: 'intro', label: '赛事介绍' },
  { key: 'projects', label: '比赛项目' },
  { key: 'schedule', label: '赛事赛程' },
  { key: 'about', label: '关于赛事' },
] as const;

export type DetailTab = (typeof tabs)[number]['key'];

export const readDetailTab = (value: string): DetailTab => tabs.find(({ key }) => key === value)?.key ?? 'intro';

export const DetailTabs = ({ tab, onChange }: { tab: DetailTab; onChange: (tab: DetailTab) => void }) => (
  <TabRow tabs={tabs} selected={tab} look={Light.tabs.underline} onSelect={onChange} />
);
