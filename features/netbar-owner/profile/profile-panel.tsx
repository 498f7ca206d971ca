import type { NetbarOwnerVenue } from '@/features/home-netbar/records';

import { OwnerCard } from '../panel';

export function NetbarOwnerProfileLive({ owner }: { owner: NetbarOwnerVenue; onSaved: () => Promise<void> }) {
  return <OwnerCard title={owner.venue_name} note="这里正在布置中" />;
}
