/*
 * Shows who can be given a gift as checkboxes that scroll sideways, with a button beside them that
 * chooses everybody. The row keeps no state of its own: ticks are read from the offer, presses go
 * to the visit's `giftDrawer`, and the changed choices come back as a new offer from the parent.
 * Somebody who leaves the stage therefore goes from the row without any work here.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { DEEP_PINK, RoomAvatar, RoomIcon } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS, nameOf } from '../room/rules';
import { useVisit } from '../room/visit';
import { choiceStyles } from './choice-styles';
import { type GiftDrawerMetrics, RECIPIENT_NAME_LINE } from './drawer-metrics';
import { type GiftOffer, NOBODY_TO_GIVE_TO } from './gift-offer';

export function RecipientRow({ offer, metrics }: { offer: GiftOffer; metrics: GiftDrawerMetrics }) {
  const { toggleRecipient, toggleAllRecipients } = useVisit().giftDrawer;
  // `receiverUids` holds only those chosen who are present now, so its length can be less than the
  // number once ticked. `areAllChosen` is false when nobody is there, which keeps an empty row
  // from looking fully chosen.
  const { recipients, receiverUids, areAllChosen } = offer;
  // The avatar is 2 smaller than its circle, to clear a border of 1 on each side, and the chip is
  // 8 wider, to give the name some room. A size of 40 gives an avatar of 38 and a chip of 48.
  const { recipientAvatarSize: size, recipientSelectAllWidth, recipientSelectAllHeight } = metrics;

  // The label and the button for all stand outside the ScrollView, so they stay in sight however
  // many people there are. With nobody to give to, the row keeps its height, shows a text in place
  // of the chips and disables that button.
  return (
    <View style={[styles.row, { minHeight: metrics.recipientRowMinHeight }]}>
      <Text style={[styles.label, { width: metrics.recipientLabelWidth }]}>送给</Text>
      <ScrollView
        horizontal
        style={styles.chips}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={{ gap: 7 * metrics.deviceScale, paddingVertical: metrics.recipientVerticalPadding }}
      >
        {recipients.length === 0 && <Text style={styles.nobody}>{NOBODY_TO_GIVE_TO}</Text>}
        {recipients.map((person) => {
          // The offer lists a uid once at most, so it can serve both for this lookup and as the
          // React key.
          const isChosen = receiverUids.includes(person.uid);
          return (
            <Press
              key={person.uid}
              accessibilityRole="checkbox"
              accessibilityLabel={`选择${nameOf(person)}`}
              aria-checked={isChosen}
              style={[styles.chip, { width: size + 8 }]}
              onPress={() => toggleRecipient(person.uid)}
            >
              <View style={[styles.circle, { width: size, height: size }, isChosen && choiceStyles.chosen]}>
                <RoomAvatar person={person} size={size - 2} />
                {isChosen && (
                  <View style={styles.tick}>
                    <RoomIcon name="check-bold" size={10} />
                  </View>
                )}
              </View>
              <Text
                numberOfLines={1}
                style={[styles.name, { fontSize: metrics.recipientNameFontSize }, isChosen && choiceStyles.chosenText]}
              >
                {nameOf(person)}
              </Text>
            </Press>
          );
        })}
      </ScrollView>
      <Press
        accessibilityRole="checkbox"
        accessibilityLabel="全选收礼人"
        aria-checked={areAllChosen}
        disabled={recipients.length === 0}
        style={[
          choiceStyles.pill,
          styles.all,
          { width: recipientSelectAllWidth, height: recipientSelectAllHeight },
          areAllChosen && choiceStyles.chosen,
        ]}
        onPress={toggleAllRecipients}
      >
        <Text style={[choiceStyles.text, areAllChosen && choiceStyles.chosenText]}>全选</Text>
      </Press>
    </View>
  );
}

/**
 * `tick` is placed absolutely and hangs a little over the edge of the circle, so its coming and
 * going does not move the avatar. `chips` takes the width that the label and the button leave.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  label: { color: COLORS.muted, fontSize: 13 },
  chips: { flex: 1 },
  nobody: { alignSelf: 'center', color: COLORS.muted, fontSize: 13 },
  chip: { alignItems: 'center', gap: 3 },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 21,
    borderColor: COLORS.line,
  },
  tick: { position: 'absolute', right: -3, bottom: -2, padding: 2, borderRadius: 8, backgroundColor: DEEP_PINK },
  name: { maxWidth: '100%', color: COLORS.muted, lineHeight: RECIPIENT_NAME_LINE },
  all: { marginLeft: 8 },
});
