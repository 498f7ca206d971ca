import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { Text } from '@/ui/text';

import { PillButton } from '../pill-button';
import { shared } from '../styles';
import { Portrait, guildStyles } from './pieces';
import type { GuildListItem } from './records';

type GuildCardProps = {
  item: GuildListItem;
  /** The user's own guild. */
  isCurrent?: boolean;
  /** Under the button that contacts the president. */
  children?: ReactNode;
};

export function GuildCard({
  item: { title, nickname, dec, team_id, user_id, image },
  isCurrent,
  children,
}: GuildCardProps) {
  const contact = () =>
    pushProtectedRoute(router, { pathname: '/messages/chat', params: { toid: user_id, toname: nickname } });
  return (
    <View role="group" aria-label={title} style={[shared.card, guildStyles.row, guildStyles.listed]}>
      <Portrait source={image} of="people" />
      <View style={guildStyles.texts}>
        <Text numberOfLines={1} style={shared.strong}>
          {title}
        </Text>
        <Text numberOfLines={1} style={shared.support}>
          会长：{nickname}
        </Text>
        <Text numberOfLines={2} style={shared.label}>
          {dec}
        </Text>
        <Text style={shared.support}>公会 ID：{team_id}</Text>
      </View>
      <View style={styles.actions}>
        {!!user_id && (
          <PillButton
            label={isCurrent ? '联系会长' : '联系'}
            spoken={isCurrent ? '联系会长' : '联系公会会长'}
            onPress={contact}
          />
        )}
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { gap: 8 },
});
