import { StyleSheet } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { AVATAR_SIZE } from '../ProfileAvatar';
import { EDIT_BUTTON_SIZE } from './EditButton';

const EDIT_BUTTON_SPACE = EDIT_BUTTON_SIZE + Styles.GUTTER_MEDIUM;

/** Styles for the profiles on "Who's watching?" and for the button that creates a profile. */
export const styles = StyleSheet.create({
  tile: { alignItems: 'center', width: 1.2 * AVATAR_SIZE, paddingTop: EDIT_BUTTON_SPACE },
  above: { position: 'absolute', top: 0 },
  cover: {
    position: 'absolute',
    top: EDIT_BUTTON_SPACE,
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    borderRadius: AVATAR_SIZE / 2,
    backgroundColor: getTheme().BLACK_TRANSLUCENT,
  },
});
