import { StyleSheet, View } from 'react-native';
import { FocusIndicator } from '../../components/cards/FocusIndicator';
import { Text } from '../../components/Text';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { useTranslate } from '../../localisation/context';
import { FadeView } from '../../platform/FadeView';
import { Picture } from '../../platform/Picture';
import { ZoomView } from '../../platform/ZoomView';

interface Props {
  /** The address of the face. */
  imageSource: string;
  name: string;
  focused: boolean;
  /** The key of a text on the edge of the face. */
  label?: string;
}

/** How wide a face is. On a low screen it leaves the texts and buttons around it their room. */
export const AVATAR_SIZE = Math.min(em(10), Styles.DEVICE_HEIGHT / 4);

const RESTING_SCALE = 0.9;
const RESTING_OPACITY = 0.5;
/** In milliseconds. */
const CHANGE = 200;

/** The face of a viewer, and the name under it. */
export function ProfileAvatar({ imageSource, name, focused, label }: Props) {
  const { translate } = useTranslate();
  return (
    <FadeView opacity={focused ? 1 : RESTING_OPACITY} duration={CHANGE} style={styles.avatar}>
      <ZoomView scale={focused ? 1 : RESTING_SCALE} duration={CHANGE}>
        <FocusIndicator focused={focused} disableZoom style={styles.face}>
          <Picture source={imageSource} style={styles.picture} />
        </FocusIndicator>
        {label && (
          <View style={styles.edge}>
            <Text numberOfLines={1} style={styles.label}>
              {translate(label)}
            </Text>
          </View>
        )}
      </ZoomView>
      <Text heading numberOfLines={1} style={styles.name}>
        {name}
      </Text>
    </FadeView>
  );
}

const { WHITE_COLOR, BLACK_COLOR, DARK_GREY_COLOR } = getTheme();

const styles = StyleSheet.create({
  avatar: { alignItems: 'center' },
  face: {
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    borderRadius: AVATAR_SIZE / 2,
    backgroundColor: DARK_GREY_COLOR,
  },
  picture: { width: '100%', height: '100%', borderRadius: AVATAR_SIZE / 2 },
  edge: { position: 'absolute', bottom: -em(0.6), width: '100%', alignItems: 'center' },
  label: {
    minWidth: AVATAR_SIZE / 2.5,
    paddingVertical: Styles.PADDING_SMALLEST,
    paddingHorizontal: Styles.PADDING_SMALL,
    borderRadius: AVATAR_SIZE / 5,
    backgroundColor: WHITE_COLOR,
    color: BLACK_COLOR,
    fontSize: Styles.FONT_SIZE_SMALL,
    textAlign: 'center',
  },
  name: {
    maxWidth: AVATAR_SIZE + 2 * Styles.GUTTER_BIG,
    marginTop: Styles.GUTTER,
    paddingBottom: 0,
    fontSize: Styles.FONT_SIZE_BIGGER,
    textAlign: 'center',
  },
});
