import { StyleSheet } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { getSourceUriWithDimension } from '../../../foundation/theme/imageUrls';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { FocusView } from '../../../platform/FocusView';
import { Picture } from '../../../platform/Picture';

const AVATAR_SIZE = em(15);

interface Props {
  /** URL of the avatar. */
  avatar: string;
  /** Label key of the button. */
  label: string;
  isBusy: boolean;
  onPress(): void;
}

/** The avatar of the edited profile, with the button that saves the profile. */
export const SaveProfile = ({ avatar, label, isBusy, onPress }: Props) => (
  // Make this column as high as the fields beside it, so that an arrow key leads here from each field.
  <FocusView autoFocus style={styles.column}>
    <Picture
      source={getSourceUriWithDimension(avatar, AVATAR_SIZE, AVATAR_SIZE).uri}
      style={styles.avatar}
    />
    <Button
      focusKey="SAVE_PROFILE"
      label={label}
      backgroundColor={BackgroundColor.PRIMARY}
      loading={isBusy}
      onPress={onPress}
      style={styles.button}
      textStyle={styles.label}
    />
  </FocusView>
);

const styles = StyleSheet.create({
  column: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Styles.GUTTER_BIG,
    width: AVATAR_SIZE,
  },
  avatar: {
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    borderRadius: AVATAR_SIZE / 2,
    backgroundColor: getTheme().DARK_GREY_COLOR,
  },
  // Let the button grow if its text needs several lines.
  button: {
    width: AVATAR_SIZE,
    height: 'auto',
    minHeight: Styles.BUTTON_HEIGHT,
    paddingVertical: Styles.PADDING_SMALLEST,
  },
  label: { flexShrink: 1 },
});
