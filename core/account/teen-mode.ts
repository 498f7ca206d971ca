import { type TeenModeRequest, updateTeenMode } from '@/core/profile/mine';

import { writeAccountTeenMode } from './lifecycle';
import { beginAccountWork } from './work';

/** The service checks the password; only then does the flag change that the route guard reads. */
export async function switchTeenMode(request: Omit<TeenModeRequest, 'type'>): Promise<void> {
  const { token } = await beginAccountWork();
  await updateTeenMode({ type: 'is_qsn', ...request }, { token });
  await writeAccountTeenMode(request.key, { sessionToken: token });
}
