import { Image, type ImageStyle } from 'expo-image';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { firstText } from '@/core/api/readers';

import { PreviewableImage } from '../media/image-preview';
import { normalizeUserAppearance, readAppearanceImage } from './appearance';

type UserAvatarProps = {
  avatar?: string | null;
  avatarFrame?: string | null;
  pendant?: string | null;
  showPendant?: boolean;
  size?: number;
  /** A circle, unless told otherwise. */
  borderRadius?: number;
  /** A press opens the picture full screen; otherwise touches go to whatever holds the avatar. */
  previewable?: boolean;
  accessibilityLabel?: string;
  /** In place of a missing picture. */
  fallback?: ReactNode;
  /** Above everything else. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  frameStyle?: StyleProp<ViewStyle>;
  pendantStyle?: StyleProp<ViewStyle>;
};

/** Frame and pendant stand out of the avatar without changing the room it takes. */
export function UserAvatar({
  avatar,
  avatarFrame,
  pendant,
  showPendant = false,
  size = 40,
  borderRadius,
  previewable = false,
  accessibilityLabel = '查看头像大图',
  fallback,
  children,
  style,
  imageStyle,
  frameStyle,
  pendantStyle,
}: UserAvatarProps) {
  const side = Math.max(1, size || 40);
  const radius = borderRadius ?? side / 2;
  const uri = firstText(avatar);
  const frameUri = firstText(avatarFrame);
  const pendantUri = showPendant ? firstText(pendant) : '';

  return (
    <View
      style={[
        { width: side, height: side, borderRadius: radius },
        previewable ? styles.touchableInside : styles.untouchable,
        style,
      ]}
    >
      <View style={[styles.picture, { borderRadius: radius }]}>
        {!uri && fallback}
        {uri !== '' && previewable && (
          <PreviewableImage
            uri={uri}
            accessibilityLabel={accessibilityLabel}
            style={[styles.fill, { borderRadius: radius }, imageStyle]}
          />
        )}
        {uri !== '' && !previewable && (
          <Image
            accessibilityLabel=""
            source={uri}
            recyclingKey={uri}
            contentFit="cover"
            style={[styles.fill, imageStyle]}
          />
        )}
      </View>
      {frameUri !== '' && <Decoration uri={frameUri} style={[frameBox(side), frameStyle]} />}
      {pendantUri !== '' && <Decoration uri={pendantUri} style={[pendantBox(side), pendantStyle]} />}
      {children}
    </View>
  );
}

/** Android lets touches through a view only, never through a picture by itself. */
function Decoration({ uri, style }: { uri: string; style: StyleProp<ViewStyle> }) {
  return (
    <View style={[styles.decoration, style]}>
      <Image accessibilityLabel="" source={uri} recyclingKey={uri} contentFit="contain" style={styles.fill} />
    </View>
  );
}

function frameBox(avatarSide: number) {
  const side = Math.round(avatarSide * 1.18);
  const offset = (avatarSide - side) / 2;
  return { width: side, height: side, left: offset, top: offset };
}

function pendantBox(avatarSide: number) {
  const side = Math.round(avatarSide * 1.22);
  const offset = -Math.round(side * 0.42);
  return { width: side, height: side, right: offset, top: offset };
}

type UserAppearanceProps = Omit<UserAvatarProps, 'avatar' | 'avatarFrame' | 'pendant'> & {
  /** As the service sent it. */
  user: unknown;
  /** In place of the user's own; an empty one hides it. */
  avatar?: string | null;
  avatarFrame?: unknown;
  pendant?: unknown;
};

/** The avatar of a user record, in the frame that the user wears. */
export function UserAppearance({ user, avatar, avatarFrame, pendant, ...rest }: UserAppearanceProps) {
  const own = normalizeUserAppearance(user);
  const record = (user ?? {}) as { avatar?: unknown; userAvatar?: unknown };
  return (
    <UserAvatar
      {...rest}
      avatar={String(avatar ?? record.avatar ?? record.userAvatar ?? '')}
      avatarFrame={readAppearanceImage(avatarFrame) || own.avatarFrame.image}
      pendant={readAppearanceImage(pendant) || own.pendant.image}
    />
  );
}

const styles = StyleSheet.create({
  untouchable: { pointerEvents: 'none' },
  touchableInside: { pointerEvents: 'box-none' },
  picture: { ...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: 'rgba(29, 41, 103, 0.8)' },
  fill: { width: '100%', height: '100%' },
  decoration: { position: 'absolute', pointerEvents: 'none' },
});
