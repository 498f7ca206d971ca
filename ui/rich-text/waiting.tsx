import { StyleSheet } from 'react-native';

import { Spinner } from '../spinner';
import { TournamentColors } from '../tokens';

/** What a text takes before its own height is known. */
export const WAITING_HEIGHT = 320;

/** Over the page that still draws itself. */
export const Waiting = () => <Spinner color={TournamentColors.accent} style={styles.spinner} />;

const styles = StyleSheet.create({
  spinner: { position: 'absolute', top: 0, right: 0, left: 0, height: WAITING_HEIGHT, pointerEvents: 'none' },
});
