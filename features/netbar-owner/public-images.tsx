/*
 * Shows a venue's public pictures, one slot for each entry of NETBAR_PUBLIC_IMAGES, and lets the
 * user ask for another. It keeps no state: a slot finds its address and its error by its key, and
 * a press hands that key to onChoose. With readOnly the same slots only display, without buttons,
 * presses or the note on how pictures are cropped.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { Pressable, StyleSheet, View } from 'react-native';

import { NetbarCoverImage } from '@/features/home-netbar/cover-image';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { Form, formStyles } from './form-pieces';
import { NETBAR_PUBLIC_IMAGES } from './venue-profile';

type PublicImageSlot = (typeof NETBAR_PUBLIC_IMAGES)[number];
/**
 * Taken from the list itself, so an entry added there is at once a key that `value`, `errors` and
 * `onChoose` must reckon with.
 */
export type PublicImageKey = PublicImageSlot['key'];

type NetbarPublicImagesProps = {
  /**
   * A missing address and an empty one look the same: both give the blank.
   */
  value?: Partial<Record<PublicImageKey, string>>;
  onChoose?: (key: PublicImageKey) => void;
  /**
   * Stops presses but leaves the button in view, while readOnly takes it away.
   */
  disabled?: boolean;
  readOnly?: boolean;
  /**
   * Adds the star to the title and checks nothing; a refusal has to come in through `errors`.
   */
  required?: boolean;
  errors?: Partial<Record<PublicImageKey, string>>;
};

/** A venue's cover and its square picture. Picking and uploading are left to the form. */
export function NetbarPublicImages(props: NetbarPublicImagesProps) {
  return (
    <View style={styles.slots}>
      {NETBAR_PUBLIC_IMAGES.map((slot) => (
        <Slot key={slot.key} slot={slot} {...props} />
      ))}
      {!props.readOnly && (
        <Text style={look.note}>
          横版封面按原图比例完整展示，门店方图按1:1居中裁切。请勿使用营业执照或授权书作为公开展示图片。
        </Text>
      )}
    </View>
  );
}

type SlotProps = NetbarPublicImagesProps & { slot: PublicImageSlot };

/**
 * The picture and the button below it call the same `choose`. The cover goes to NetbarCoverImage,
 * while any other slot is cropped to its aspectRatio by contentFit.
 */
function Slot({ slot, value, onChoose, disabled, readOnly, required, errors }: SlotProps) {
  const { key, title, purpose, aspectRatio } = slot;
  // Decides the wording as well as the picture: with an address the labels speak of replacing,
  // without one of uploading.
  const source = value?.[key];
  const isCover = key === 'cover_image';
  const action = source ? '重新选择' : '选择上传';
  // Without onChoose a press does nothing, so a display may leave it out.
  const choose = () => onChoose?.(key);

  return (
    <View style={formStyles.field}>
      <View style={look.row}>
        <Text style={[look.label, look.grow]}>
          {title}
          {required && <Text style={styles.required}> *</Text>}
        </Text>
        <Text style={look.note}>{isCover ? '建议16:9' : '1:1'}</Text>
      </View>
      {/* Not paled where it can't be pressed: it shows the picture. */}
      <Pressable
        accessibilityRole={readOnly ? 'image' : 'button'}
        accessibilityLabel={readOnly ? title : `${source ? '更换' : '上传'}${title}`}
        disabled={disabled || readOnly}
        style={[styles.surface, !isCover && styles.square]}
        onPress={choose}
      >
        {!source ? (
          <View style={[formStyles.blank, styles.blank, { aspectRatio }]}>
            <Ionicons name="image-outline" size={28} color={HOME_COLORS.primaryEnd} />
            <Text style={look.note}>{readOnly ? '历史申请未提供' : `添加${title}`}</Text>
          </View>
        ) : isCover ? (
          <NetbarCoverImage source={source} />
        ) : (
          <Image accessibilityLabel="" source={source} contentFit="cover" style={{ aspectRatio }} />
        )}
      </Pressable>
      <Text style={look.note}>{purpose}</Text>
      {!readOnly && (
        <Form.Button
          isSmall
          look="soft"
          icon="camera-outline"
          label={action}
          accessibilityLabel={action + title}
          disabled={disabled}
          style={styles.action}
          onPress={choose}
        />
      )}
      <Form.ErrorLine text={errors?.[key]} />
    </View>
  );
}

/**
 * `surface` hides its overflow so that the picture is clipped to the rounded corners. `square`
 * sets only a width; the height follows from the slot's aspectRatio, so a ratio of 1 gives 120 by
 * 120.
 */
const styles = StyleSheet.create({
  slots: { gap: 16 },
  required: { color: Form.skin.danger },
  action: { alignSelf: 'flex-start' },
  surface: { overflow: 'hidden', borderRadius: 14, backgroundColor: HOME_COLORS.muted },
  square: { width: 120 },
  blank: { gap: 6, borderRadius: 14 },
});
