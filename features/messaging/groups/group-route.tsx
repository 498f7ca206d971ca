import { useLocalSearchParams } from 'expo-router';
import { type ComponentType, useEffect, useEffectEvent, useState } from 'react';

import { type SessionRecord, readSession } from '@/core/account/session';
import { messageSocket } from '@/core/realtime/message-socket';
import { getParamText } from '@/core/route-param';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';

type GroupPath = `/messages/group-${'chat' | 'info' | 'manage'}`;

export type GroupScreenProps = {
  /** Empty where the address names no group. */
  groupId: string;
  /** For the time until the group's record has come; may be empty. */
  groupName: string;
  /** Undefined while it is being read, null without a login. */
  session: SessionRecord | null | undefined;
};

export const groupHref = (pathname: GroupPath, group_id: string, group_name: string) => ({
  pathname,
  params: { group_id, group_name },
});

/** The way into a screen about one group: its parameters and the session. Another group gets a fresh screen. */
export function GroupRoute({ path, screen: Screen }: { path: GroupPath; screen: ComponentType<GroupScreenProps> }) {
  const params = useLocalSearchParams();
  const groupId = getParamText(params.group_id) || getParamText(params.room_id);
  const groupName = getParamText(params.group_name);
  const [session, setSession] = useState<SessionRecord | null>();

  useEffect(() => {
    void readSession()
      .catch(() => null)
      .then((stored) => setSession(stored?.loginToken ? stored : null));
  }, []);

  useEffect(() => {
    if (session === null) showGlobalLoginPrompt(groupHref(path, groupId, groupName));
  }, [session, path, groupId, groupName]);

  return <Screen key={groupId} groupId={groupId} groupName={groupName} session={session} />;
}

/** Somebody applied to this group, joined it, was refused or removed; or may have, while the line was down. */
export function useMembershipChange(groupId: string, onChange: () => void) {
  const tell = useEffectEvent(onChange);
  useEffect(() => {
    const ends = [
      messageSocket.on('groupMemberChanged', ({ group_id }) => {
        if (group_id === groupId) tell();
      }),
      messageSocket.on('sessionConnected', () => tell()),
    ];
    return () => ends.forEach((end) => end());
  }, [groupId]);
}
