import { router, useIsFocused, useLocalSearchParams, usePreventRemove } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { asNumber } from '@/core/api/readers';
import { AccountChanged } from '@/core/errors';
import { getParamText } from '@/core/route-param';
import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { showAppToast } from '@/ui/overlay/toast';
import { useWayBack } from '@/ui/overlay/way-back';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { StatusBar } from '@/ui/page/status-bar';

import type { RoomEnding } from './live-room';
import { RoomView } from './room-view';
import { VOICE_ROOM_COLORS, VOICE_ROOM_EXIT_ROUTE } from './rules';
import { useKeepAwakeWhile } from './use-keep-awake';
import { VisitContext, createVisit, useRoom, useVisit } from './visit';

type VoiceRoomRouteParams = { id?: string };

export function VoiceRoomScreen() {
  const roomId = asNumber(getParamText(useLocalSearchParams<VoiceRoomRouteParams>().id));
  const [stay, setStay] = useState(0);
  return <Stay key={`${roomId}-${stay}`} roomId={roomId} onEnterAgain={() => setStay(stay + 1)} />;
}

function Stay({ roomId, onEnterAgain }: { roomId: number; onEnterAgain: () => void }) {
  const [visit] = useState(() => createVisit(roomId));
  useEffect(() => visit.enter(), [visit]);
  return (
    <VisitContext value={visit}>
      <View style={styles.screen}>
        <StatusBar style="light" />
        {/* Before all that may lie over the room, which Back closes first. */}
        <WayOut onEnterAgain={onEnterAgain} />
        <Room />
      </View>
    </VisitContext>
  );
}

function Room() {
  const { room } = useVisit();
  const isDrawn = useRoom(({ snapshot }) => snapshot.room_id !== 0);
  const failure = useRoom(({ entering, roomError }) => (entering ? '' : roomError));
  if (isDrawn) return <RoomView />;
  return (
    <View style={styles.waiting}>
      {failure ? (
        <PageState
          is="failed"
          kit={Dark}
          text={failure}
          actionLabel="返回"
          actionAccessibilityLabel="返回娱乐列表"
          onActionPress={room.exitToRoomList}
        />
      ) : (
        <PageState is="loading" kit={Dark} text="正在进入房间..." />
      )}
    </View>
  );
}

/** Holds the screen while the room is live, and leaves it afterwards. Both only in view: a chat may lie over it. */
function WayOut({ onEnterAgain }: { onEnterAgain: () => void }) {
  const { room, layers } = useVisit();
  const isInView = useIsFocused();
  const ending = useRoom((state) => state.ending);
  const isLive = useRoom(({ snapshot }) => snapshot.room_id !== 0) && !ending;
  useKeepAwakeWhile(isInView && isLive);

  const letGo = usePreventRemove(isInView && isLive, layers.stepBack);
  // The router hears of no Back that leaves the client, as from a room that a link opened.
  useWayBack(isInView && isLive, layers.stepBack);
  // A change of account takes the screens away in the very step in which it ends the room.
  useEffect(() => room.state.subscribe(() => room.state.get().ending && letGo()), [room, letGo]);

  const goOn = useEffectEvent((why: RoomEnding) => (why === 'interrupted' ? onEnterAgain() : leaveScreen(why)));
  useEffect(() => {
    if (ending && isInView) goOn(ending);
  }, [ending, isInView]);

  return null;
}

function leaveScreen(ending: RoomEnding) {
  if (ending === 'closed') showAppToast({ type: 'info', message: '房主已关闭房间', duration: 3000 });
  if (ending === 'removed') showAppToast({ type: 'info', message: '你已被移出该房间', duration: 3000 });
  if (ending === 'signed out') showAppToast({ type: 'warning', message: new AccountChanged().message });
  if (ending === 'removed') goBack(router, VOICE_ROOM_EXIT_ROUTE);
  else openRoute(VOICE_ROOM_EXIT_ROUTE);
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: VOICE_ROOM_COLORS.canvas },
  waiting: { flex: 1, justifyContent: 'center' },
});
