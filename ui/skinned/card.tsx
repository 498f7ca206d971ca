import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Press } from './press';
import type { Skin } from './skins';
import { createHeading } from './words';

type CardProps = {
  title?: string;
  /** At the right of the title. */
  note?: string;
  /** Makes the whole card one button, which reads all that it holds aloud unless it has a label. */
  onPress?: () => void;
  accessibilityLabel?: string;
  /** What a screen reader adds to the label. */
  description?: string;
  /** Its place, and how its content is laid out. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function createCard(skin: Skin) {
  const Heading = createHeading(skin);
  const look = { borderColor: skin.line, backgroundColor: skin.card, boxShadow: skin.boxShadow };

  return function Card({ title, note, onPress, accessibilityLabel, description, style, children }: CardProps) {
    const content = (
      <>
        {!!title && <Heading text={title} note={note} />}
        {children}
      </>
    );
    const own = [styles.card, look, style];
    return onPress ? (
      <Press accessibilityLabel={accessibilityLabel} description={description} style={own} onPress={onPress}>
        {content}
      </Press>
    ) : (
      <View style={own}>{content}</View>
    );
  };
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 14, borderWidth: 1, borderRadius: 16 },
});
