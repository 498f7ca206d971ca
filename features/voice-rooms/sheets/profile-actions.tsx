import { StyleSheet, View } from 'react-native';

import { openRoute } from '@/ui/page/open-route';

import type { getRightsOver } from '../room/roles';
import { VOICE_ROOM_COLORS as COLORS } from '../room/rules';
import { type KnownPerson, useRoom, useVisit } from '../room/visit';
import { VoiceRoomProfileAction as Action, sheetStyles } from './sheet-parts';

type ProfileActionsProps = {
  person: { uid: string };
  known: KnownPerson;
  rights: ReturnType<typeof getRightsOver>;
};

export function ProfileActions(props: ProfileActionsProps) {
  const { commands } = useVisit();
  const isViewer = useRoom(({ viewerUid }) => viewerUid === props.person.uid);
  const disabled = useRoom((state) => state.commandPending);
  return (
    <View style={[sheetStyles.actions, styles.actions]}>
      {!isViewer && <SocialActions {...props} />}
      {!isViewer && <StaffActions {...props} disabled={disabled} />}
      {isViewer && props.rights.profileSeat && (
        <Action
          icon="headphones"
          label="离席旁听"
          color={COLORS.gold}
          disabled={disabled}
          onPress={commands.leaveOwnSeat}
        />
      )}
    </View>
  );
}

function SocialActions({ person, known }: ProfileActionsProps) {
  const { layers, giftDrawer } = useVisit();
  const isFollowed = known.profileRecord?.is_follow;

  function openPrivateChat() {
    layers.close();
    openRoute({ pathname: '/messages/chat', params: { toid: person.uid } });
  }

  return (
    <>
      <Action
        icon={isFollowed ? 'heart' : 'heart-outline'}
        label={isFollowed ? '已关注' : '关注'}
        color={COLORS.pink}
        disabled={!known.mayFollow}
        onPress={() => void known.toggleFollowMember()}
      />
      <Action icon="gift" label="送礼" color={COLORS.gold} onPress={() => giftDrawer.open(person.uid)} />
      <Action icon="message-text" label="私聊" color={COLORS.cyan} onPress={openPrivateChat} />
    </>
  );
}

function StaffActions({ rights, disabled }: ProfileActionsProps & { disabled: boolean }) {
  const { commands } = useVisit();
  const isSealed = rights.profileSeat?.mic_forced_muted;
  const isMuted = rights.profileMember?.message_muted;
  const look = { color: '#A9B8FF', disabled };
  return (
    <>
      {rights.canAssignHost && (
        <Action
          {...look}
          icon="account-star"
          label={rights.isHost ? '取消主持' : '设为主持'}
          onPress={commands.toggleHost}
        />
      )}
      {rights.canManageMemberSeat && (
        <>
          <Action {...look} icon="arrow-down-bold" label="下麦" onPress={commands.removeFromSeat} />
          <Action
            {...look}
            icon={isSealed ? 'microphone' : 'microphone-off'}
            label={isSealed ? '解封' : '封麦'}
            onPress={commands.toggleSeatMicMute}
          />
        </>
      )}
      {rights.canModerateMember && (
        <>
          <Action
            {...look}
            icon={isMuted ? 'message-check' : 'message-off'}
            label={isMuted ? '解除禁言' : '禁言'}
            onPress={commands.toggleMemberMessageMute}
          />
          <Action {...look} icon="account-cancel" label="拉黑" color="#FF5C7A" onPress={commands.blacklistMember} />
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  actions: { alignSelf: 'stretch' },
});
