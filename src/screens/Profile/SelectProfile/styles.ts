import { StyleSheet } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { AVATAR_SIZE } from '../ProfileAvatar';
import { EDIT_BUTTON_SIZE } from './EditButton';

const ABOVE = EDIT_BUTTON_SIZE + Styles.GUTTER_MEDIUM;

/** What all that stands side by side has in common. */
export const styles = StyleSheet.create({
  tile: { alignItems: 'center', width: 1.2 * AVATAR_SIZE, paddingTop: ABOVE },
  above: { position: 'absolute', top: 0 },
  cover: {
    position: 'absolute',
    top: ABOVE,
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    borderRadius: AVATAR_SIZE / 2,
    backgroundColor: getTheme().BLACK_TRANSLUCENT,
  },
});
