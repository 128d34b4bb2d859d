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
  /** What the badge reads that has no text of its own. */
  text?: string;
}

/** These say where something leads, and so turn with the layout; a player's arrows do not. */
const directed = new Set<IconName>([IconName.LOGOUT, IconName.LEFT_ARROW, IconName.RIGHT_ARROW]);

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

/** An icon by its name. */
export function Icon({ name, text, style, ...props }: Props) {
  const { width, height, fill, viewBox, fillOpacity, ...view } = props;
  const isMirrored = useIsRTL() && directed.has(name);
  const placed = useMemo(() => [style, isMirrored && styles.mirrored], [style, isMirrored]);
  if (name === IconName.LIVE) return <LiveBadge style={style} />;
  if (name === IconName.TEXT) return text ? <Badge style={style}>{text}</Badge> : null;
  const Drawing = iconComponents[name];
  // Settings can name icons that this version does not have.
  if (!Drawing) return null;
  return (
    <View style={placed} {...view}>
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
