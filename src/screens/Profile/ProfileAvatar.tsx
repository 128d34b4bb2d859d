import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusIndicator } from '../../components/cards/FocusIndicator';
import { Icon } from '../../components/icons/Icon';
import { IconName } from '../../components/icons/iconNames';
import { Text } from '../../components/Text';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { useTranslate } from '../../localisation/context';
import { FadeView } from '../../platform/FadeView';
import { Picture } from '../../platform/Picture';
import { ZoomView } from '../../platform/ZoomView';

/** How wide a face is. On a low screen it leaves the texts and buttons around it their room. */
export const AVATAR_SIZE = Math.min(em(10), Styles.DEVICE_HEIGHT / 4);

const RESTING_SCALE = 0.9;
const RESTING_OPACITY = 0.5;
/** In milliseconds. */
const CHANGE = 200;

interface DiscProps {
  name: string;
  focused: boolean;
  /** As bright as with the focus, which is on something that belongs to it. */
  isLit?: boolean;
  children: ReactNode;
}

/** Something round that can be chosen, and its name under it. */
export const NamedDisc = ({ name, focused, isLit = focused, children }: DiscProps) => (
  <FadeView opacity={isLit ? 1 : RESTING_OPACITY} duration={CHANGE} style={styles.avatar}>
    <ZoomView scale={focused ? 1 : RESTING_SCALE} duration={CHANGE}>
      <FocusIndicator focused={focused} disableZoom style={styles.disc}>
        {children}
      </FocusIndicator>
    </ZoomView>
    <Text heading level={0} numberOfLines={1} style={styles.name}>
      {name}
    </Text>
  </FadeView>
);

interface Props extends Omit<DiscProps, 'children'> {
  /** The address of the face. */
  imageSource?: string;
  /** The key of a text on the edge of the face. */
  label?: string;
}

/** The face of a viewer. */
export function ProfileAvatar({ imageSource, label, ...disc }: Props) {
  const { translate } = useTranslate();
  return (
    <NamedDisc {...disc}>
      {imageSource ? (
        <Picture source={imageSource} style={styles.picture} />
      ) : (
        <Icon name={IconName.ACCOUNT} width={AVATAR_SIZE} height={AVATAR_SIZE} fill={GREY_COLOR} />
      )}
      {label && (
        <View style={styles.edge}>
          <Text numberOfLines={1} style={styles.label}>
            {translate(label)}
          </Text>
        </View>
      )}
    </NamedDisc>
  );
}

const { WHITE_COLOR, BLACK_COLOR, GREY_COLOR, DARK_GREY_COLOR } = getTheme();

const styles = StyleSheet.create({
  avatar: { alignItems: 'center' },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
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
    maxWidth: 1.2 * AVATAR_SIZE,
    marginTop: Styles.GUTTER,
    paddingBottom: 0,
    fontSize: 0.15 * AVATAR_SIZE,
    textAlign: 'center',
  },
});
