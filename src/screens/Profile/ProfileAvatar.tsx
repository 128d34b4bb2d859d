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

/**
 * Width of an avatar in pixels. It is smaller on a low screen, to leave space for the texts and buttons
 * around it.
 */
export const AVATAR_SIZE = Math.min(em(10), Styles.DEVICE_HEIGHT / 4);

const UNFOCUSED_SCALE = 0.9;
const UNFOCUSED_OPACITY = 0.5;
const TRANSITION_MS = 200;

interface CircleProps {
  name: string;
  focused: boolean;
  /** Whether the circle is displayed at full brightness. By default, only a focused circle is. */
  isBright?: boolean;
  children: ReactNode;
}

/** A circle with an avatar or an icon, and its name below. */
export const NamedCircle = ({ name, focused, isBright = focused, children }: CircleProps) => (
  <FadeView
    opacity={isBright ? 1 : UNFOCUSED_OPACITY}
    duration={TRANSITION_MS}
    style={styles.avatar}
  >
    <ZoomView scale={focused ? 1 : UNFOCUSED_SCALE} duration={TRANSITION_MS}>
      <FocusIndicator focused={focused} disableZoom style={styles.circle}>
        {children}
      </FocusIndicator>
    </ZoomView>
    <Text heading level={0} numberOfLines={1} style={styles.name}>
      {name}
    </Text>
  </FadeView>
);

interface Props extends Omit<CircleProps, 'children'> {
  /** URL of the avatar. Without one, an icon is displayed. */
  imageSource?: string;
  /** Label key of a short text on the lower edge of the avatar. */
  label?: string;
}

export function ProfileAvatar({ imageSource, label, ...circleProps }: Props) {
  const { translate } = useTranslate();
  return (
    <NamedCircle {...circleProps}>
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
    </NamedCircle>
  );
}

const { WHITE_COLOR, BLACK_COLOR, GREY_COLOR, DARK_GREY_COLOR } = getTheme();

const styles = StyleSheet.create({
  avatar: { alignItems: 'center' },
  circle: {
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
