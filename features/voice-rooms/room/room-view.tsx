import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { usePart } from '@/core/store';
import { ChatGiftAnimationOverlay } from '@/features/messaging/gift-overlay';

import { GiftEffect } from '../gifts/gift-effect';
import { GiftSheet } from '../gifts/gift-sheet';
import { RoomSheets } from '../sheets/room-sheets';
import { Composer } from '../stage/composer';
import { RoomHeader } from '../stage/header';
import { InfoRow } from '../stage/info-row';
import { PublicChat } from '../stage/public-chat';
import { OwnerSpotlight, SeatGrid } from '../stage/seats';
import { Room } from './room-kit';
import { DEFAULT_VOICE_ROOM_BACKGROUND_PATH, VOICE_ROOM_COMPOSER_MODES, onFileHost, resolveAssetUrl } from './rules';
import { useRoom, useVisit } from './visit';

/** The room's layers, from the back to the front. */
export function RoomView() {
  return (
    <>
      <Backdrop />
      <Surface />
      <RoomSheets />
      <GiftSheet />
      <GiftEffect />
      <EntranceEffectOverlay />
    </>
  );
}

function Backdrop() {
  const picture = useRoom(({ detail, snapshot }) => resolveAssetUrl(detail?.imageBg || snapshot.image_bg));
  return (
    <View style={styles.backdrop}>
      <Image
        accessibilityLabel=""
        source={picture || onFileHost(DEFAULT_VOICE_ROOM_BACKGROUND_PATH)}
        contentFit="cover"
        transition={200}
        style={StyleSheet.absoluteFill}
      />
      <LinearGradient colors={['rgba(6, 9, 31, 0.42)', 'rgba(6, 9, 31, 0.82)']} style={StyleSheet.absoluteFill} />
    </View>
  );
}

/** The frame within the safe area and above the keyboard. Back itself is caught by the screen's `WayOut`. */
function VoiceRoomBackGesture({ children }: { children: ReactNode }) {
  const { layers } = useVisit();
  const { top, bottom } = useSafeAreaInsets();
  const isCovered = usePart(layers.state, layers.isAnyOpen);
  return (
    <KeyboardAvoidingView
      aria-hidden={isCovered}
      behavior="padding"
      keyboardVerticalOffset={-bottom}
      style={styles.fill}
    >
      <View style={[styles.column, { paddingTop: top }]}>{children}</View>
    </KeyboardAvoidingView>
  );
}

function Surface() {
  const { layers } = useVisit();

  // Only listens: the touch goes on to whatever it was meant for.
  function closeComposer() {
    layers.composer.set(VOICE_ROOM_COMPOSER_MODES.closed);
    return false;
  }

  return (
    <VoiceRoomBackGesture>
      <RoomHeader />
      <View style={styles.content} onStartShouldSetResponderCapture={closeComposer}>
        {/* In a small window the stage gives way, so that some lines can still be read. */}
        <ScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false} style={styles.stage}>
          <InfoRow />
          <OwnerSpotlight />
          <SeatGrid />
        </ScrollView>
        <ErrorBox />
        <PublicChat />
      </View>
      <Composer />
    </VoiceRoomBackGesture>
  );
}

function ErrorBox() {
  const roomError = useRoom((state) => state.roomError);
  return (
    !!roomError && (
      <View style={styles.error}>
        <Room.ErrorLine text={roomError} />
      </View>
    )
  );
}

function EntranceEffectOverlay() {
  const effect = useRoom((state) => state.entranceEffect);
  const gift = effect && { svga: effect.url, animationKey: effect.key };
  return <ChatGiftAnimationOverlay fullScreen fullScreenResizeMode="contain" gift={gift} />;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  backdrop: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  column: { flex: 1, width: '100%', maxWidth: 640, alignSelf: 'center', overflow: 'hidden' },
  content: { flex: 1, overflow: 'hidden' },
  stage: { flexGrow: 0, flexShrink: 1 },
  error: {
    marginTop: 6,
    marginHorizontal: 12,
    paddingVertical: 7,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: 'rgba(255, 125, 168, 0.45)',
    backgroundColor: 'rgba(84, 20, 52, 0.78)',
  },
});
