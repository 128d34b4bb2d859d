import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { Icon } from '../icons/Icon';
import type { IconName } from '../icons/iconNames';

interface Props {
  iconName: IconName;
  text?: string;
  /**
   * Whether the badge is in the top left corner instead of the top right one. In right-to-left layouts,
   * the corners are swapped.
   */
  isTopLeft?: boolean;
  style?: StyleProp<ViewStyle>;
}

const { GUTTER_SMALL } = Styles;

export const buildStyles = (isTopLeft = false) =>
  StyleSheet.create({
    badge: {
      position: 'absolute',
      top: GUTTER_SMALL,
      flex: 1,
      ...(isTopLeft
        ? { insetInlineStart: GUTTER_SMALL, alignItems: 'flex-start' }
        : { insetInlineEnd: GUTTER_SMALL, alignItems: 'flex-end' }),
    },
  });
const corners = { left: buildStyles(true), right: buildStyles() };

/** A badge in an upper corner of a card, such as "Live" or "4K". */
export const CardBadge = memo(function CardBadge({ iconName, text, isTopLeft, style }: Props) {
  return (
    <View style={[corners[isTopLeft ? 'left' : 'right'].badge, style]}>
      <Icon name={iconName} text={text} />
    </View>
  );
});
