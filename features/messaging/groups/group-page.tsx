/*
 * Gives the chat page one fixed way back for group screens, and draws group and person pictures
 * with an icon to stand in.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { router } from 'expo-router';
import type { ComponentProps } from 'react';

import { goBack } from '@/shell/go-back';
import { Picture } from '@/ui/media/picture';
import { TournamentColors } from '@/ui/tokens';

import { ChatPage } from '../kit/chat-page';

export const leaveGroupPage = () => goBack(router, '/(tabs)/messages');

export function GroupPage(props: Omit<ComponentProps<typeof ChatPage>, 'onBack'>) {
  // `onBack` comes after the spread, so it wins over anything in `props`.
  return <ChatPage {...props} onBack={leaveGroupPage} />;
}

/** A group's cover is a tile, a person's avatar is round. */
export function GroupPicture({ of, source, size }: { of: 'group' | 'person'; source: string; size: number }) {
  const isGroup = of === 'group';
  // A group at size 82 gets a radius of 20.5; a person at 48 gets 24, half the width, which makes
  // a full circle.
  const borderRadius = size / (isGroup ? 4 : 2);
  return (
    <Picture
      source={source}
      standIn={<Ionicons name={isGroup ? 'people' : 'person'} size={size * 0.46} color="#A79FF5" />}
      style={{ width: size, height: size, borderRadius, backgroundColor: TournamentColors.accentSoft }}
    />
  );
}
