import { PanelButton } from '@/features/home-netbar/panel-button';

import { OwnerCard, type OwnerPanelProps } from '../panel';

export function NetbarOwnerDashboardLive({ onIncome }: OwnerPanelProps & { onIncome: () => void }) {
  return (
    <OwnerCard title="这里正在布置中">
      <PanelButton look="link" label="查看明细 ›" onPress={onIncome} />
    </OwnerCard>
  );
}
