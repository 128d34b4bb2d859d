import { type ReactNode, useMemo } from 'react';
import { StyleSheet, type ViewProps as ToolkitProps, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { useIsRTL, useTranslate } from '../../localisation/context';
import { Text } from '../../platform/Text';
import type { SvgIconProps } from './createIcon';
import { IconName } from './iconNames';
import { iconComponents } from './registry';

type ViewProps = Omit<ToolkitProps, 'children'>;

interface Props extends ViewProps, Omit<SvgIconProps, 'style'> {
  name: IconName;
  /** Text of the icon `TEXT`, which is a badge. Other icons ignore it. */
  text?: string;
}

/**
 * Icons that are mirrored in right-to-left layouts, because they show a direction on the screen. The
 * player's arrows aren't mirrored: they show a direction in time.
 */
const directionalIcons = new Set<IconName>([
  IconName.LOGOUT,
  IconName.LEFT_ARROW,
  IconName.RIGHT_ARROW,
]);

function Badge({ style, children }: { style: ViewProps['style']; children: ReactNode }) {
  const { WHITE_COLOR, SECONDARY_FONT_BOLD, BLACK_TRANSLUCENT } = getTheme();
  return (
    <View style={[styles.badge, { backgroundColor: BLACK_TRANSLUCENT }, style]}>
      <Text style={[styles.text, { color: WHITE_COLOR, fontFamily: SECONDARY_FONT_BOLD }]}>
        {children}
      </Text>
    </View>
  );
}

function LiveBadge({ style }: { style: ViewProps['style'] }) {
  const { translate } = useTranslate();
  return (
    <Badge style={[{ backgroundColor: getTheme().ERROR_COLOR }, style]}>
      {translate('live').toUpperCase()}
    </Badge>
  );
}

export function Icon({ name, text, style, ...props }: Props) {
  const { width, height, fill, viewBox, fillOpacity, ...view } = props;
  const isMirrored = useIsRTL() && directionalIcons.has(name);
  const viewStyle = useMemo(() => [style, isMirrored && styles.mirrored], [style, isMirrored]);
  if (name === IconName.LIVE) return <LiveBadge style={style} />;
  if (name === IconName.TEXT) return text ? <Badge style={style}>{text}</Badge> : null;
  const Drawing = iconComponents[name];
  // Render nothing for an unknown icon: the service's settings can name icons that this version doesn't
  // have.
  if (!Drawing) return null;
  return (
    <View style={viewStyle} {...view}>
      <Drawing {...{ width, height, fill, viewBox, fillOpacity }} />
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: Styles.PADDING_SMALLER,
    paddingHorizontal: Styles.PADDING_SMALL,
    borderRadius: Styles.BORDER_RADIUS,
  },
  text: { fontSize: Styles.FONT_SIZE_SMALLER, fontWeight: 'bold' },
  mirrored: { transform: [{ rotateY: '180deg' }] },
});
