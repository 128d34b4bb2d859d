import { memo, type ReactNode, useMemo } from 'react';
import {
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { $legible, fixedColors } from '../foundation/theme/colors';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { useTranslate } from '../localisation/context';
import { Animation } from './animation/Animation';
import { getFadeInConfig, getScaleConfig } from './animation/presets';
import { BackgroundColor, buttonColors } from './buttonColors';
import { Icon } from './icons/Icon';
import type { IconName } from './icons/iconNames';
import { Loader } from './Loader';
import { Text } from './Text';
import { Tooltip } from './Tooltip';

interface Label {
  /** A ready text. */
  text?: string;
  /** The key of a text, in its place. */
  label?: string;
  textSuffix?: string;
}

export interface BaseButtonProps extends Label {
  toUpperCase?: boolean;
  /** 0 stands for two. */
  numberOfLines?: number;
  textStyle?: StyleProp<TextStyle>;
  backgroundColor?: BackgroundColor;
  /** The focus leaves the background as it is. */
  hasFill?: boolean;
  size?: keyof typeof sizes;
  justifyPosition?: keyof typeof positions;
  style?: StyleProp<ViewStyle>;
  viewProps?: Omit<ViewProps, 'style' | 'children'>;
  icon?: IconName;
  /** These count for buttons that do not zoom; on others an icon is as high as the text. */
  iconWidth?: number;
  iconHeight?: number;
  iconStyle?: StyleProp<ViewStyle>;
  /** Without a text, and dim while it rests unless it does not zoom. */
  iconOnly?: boolean;
  /** No room between the icon and the text. */
  defaultButtonStyles?: boolean;
  /** The icon of a transparent button has the colour of the text, also while it is disabled. */
  primaryIconBackground?: boolean;
  /** The colours of the text, too. */
  iconFocusedColor?: string;
  iconDisabledColor?: string;
  focused?: boolean;
  isActive?: boolean;
  disabled?: boolean;
  disableZoom?: boolean;
  /** Something turns in the place of the content. */
  loading?: boolean;
  /** Under the button while it has the focus. */
  tooltipText?: string;
  /** Draws the children after the text. */
  invertOrder?: boolean;
  children?: ReactNode;
  testID?: string;
}

/** What is written on a button. */
export function useButtonLabel({ text, label, textSuffix }: Label): string {
  const { translate } = useTranslate();
  const written = text || (label ? translate(label) : '');
  return textSuffix ? `${written} ${textSuffix}` : written;
}

/** The stated colour, or one that can be read where that one would be lost. */
function foregroundOf(props: BaseButtonProps, background?: string) {
  const { WHITE_COLOR, BLACK_COLOR, DARK_GREY_COLOR, GREY_COLOR } = getTheme();
  const { iconFocusedColor, iconDisabledColor, focused, disabled } = props;
  if (disabled) return iconDisabledColor ?? $legible(background, DARK_GREY_COLOR, GREY_COLOR);
  if (focused) return iconFocusedColor ?? $legible(background, BLACK_COLOR, WHITE_COLOR);
  return $legible(background, WHITE_COLOR, BLACK_COLOR);
}

const glass = new Set<BackgroundColor | undefined>([
  BackgroundColor.TRANSPARENT,
  BackgroundColor.TRANSLUCENT,
]);

/** Nothing but an icon, dim until the focus comes. */
function BareIcon(props: BaseButtonProps) {
  const { icon, iconWidth, iconHeight, iconStyle, focused, isActive, testID, viewProps } = props;
  const configs = [
    getFadeInConfig({ toValue: isActive ? 1 : Styles.BUTTON_DISABLED_OPACITY }),
    getScaleConfig({ toValue: focused ? 1 : 0 }),
  ];
  return (
    <Animation
      configs={configs}
      style={[frameOf(props), styles.bare, props.style]}
      testID={testID}
      {...viewProps}
    >
      {icon && (
        <Icon
          name={icon}
          width={iconWidth}
          height={iconHeight}
          fill={foregroundOf(props)}
          style={iconStyle}
        />
      )}
    </Animation>
  );
}

function Filled(props: BaseButtonProps) {
  const { backgroundColor, hasFill, focused, isActive, disableZoom, size } = props;
  const { icon, iconOnly, invertOrder, children, numberOfLines, tooltipText } = props;
  const written = useButtonLabel(props);
  const pair = useMemo(() => buttonColors(backgroundColor), [backgroundColor]);
  const background = pair[isActive && !hasFill ? 1 : 0];
  const { WHITE_COLOR, TEXT_TRANSFORM } = getTheme();
  const color = foregroundOf(props, background);
  const fontSize = size === 'small' ? Styles.FONT_SIZE_SMALLER : Styles.FONT_SIZE;
  const isIconWhite = glass.has(backgroundColor) && !isActive && !props.primaryIconBackground;
  return (
    <Animation
      configs={[getScaleConfig({ toValue: focused && !disableZoom ? 1 : 0 })]}
      style={[
        frameOf(props),
        props.style,
        { backgroundColor: background },
        props.loading && styles.hidden,
      ]}
      testID={props.testID}
      {...props.viewProps}
    >
      {!invertOrder && children}
      {icon && (
        <Icon
          name={icon}
          width={(disableZoom && props.iconWidth) || fontSize}
          height={(disableZoom && props.iconHeight) || fontSize}
          fill={isIconWhite ? WHITE_COLOR : color}
          style={[!props.defaultButtonStyles && !iconOnly && styles.icon, props.iconStyle]}
        />
      )}
      {!iconOnly && written !== '' && (
        <Text
          numberOfLines={numberOfLines === 0 ? 2 : numberOfLines}
          style={[
            styles.label,
            { color, fontSize, textTransform: TEXT_TRANSFORM },
            props.textStyle,
          ]}
        >
          {props.toUpperCase ? written.toUpperCase() : written}
        </Text>
      )}
      {invertOrder && children}
      {tooltipText && <Tooltip text={tooltipText} isFocused={focused} />}
      {props.loading && <Loader containerStyle={styles.shown} />}
    </Animation>
  );
}

/** How a button looks; `Button` is the one that the remote can reach. */
export const BaseButton = memo(function BaseButton(props: BaseButtonProps) {
  return props.iconOnly && !props.disableZoom ? <BareIcon {...props} /> : <Filled {...props} />;
});

const sizes = StyleSheet.create({
  medium: {},
  small: { minWidth: 0.6 * Styles.BUTTON_WIDTH, height: 0.8 * Styles.BUTTON_HEIGHT },
  smaller: { minWidth: 0.3 * Styles.BUTTON_WIDTH, height: 0.6 * Styles.BUTTON_HEIGHT },
  '1/3': { width: Styles.DEVICE_WIDTH / 3 },
  // The control around it fills the row.
  fullWidth: { alignSelf: 'stretch' },
});

const positions = StyleSheet.create({
  alignStart: { justifyContent: 'flex-start' },
  alignEnd: { justifyContent: 'flex-end' },
  alignCenter: { justifyContent: 'center' },
  spaceBetween: { justifyContent: 'space-between' },
});

const styles = StyleSheet.create({
  frame: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: Styles.BUTTON_WIDTH,
    height: Styles.BUTTON_HEIGHT,
    marginBottom: Styles.GUTTER,
    paddingHorizontal: Styles.PADDING_SMALL,
    borderRadius: Styles.BORDER_RADIUS,
  },
  // What turns lies in exactly the place of the button, so that nothing around it moves.
  hidden: { visibility: 'hidden' } as ViewStyle,
  shown: { visibility: 'visible' } as ViewStyle,
  bare: { borderColor: fixedColors.WHITE_COLOR },
  icon: { marginEnd: Styles.GUTTER_SMALL },
  label: { textAlign: 'center' },
});

const frameOf = ({ size = 'medium', justifyPosition }: BaseButtonProps) => [
  styles.frame,
  sizes[size],
  justifyPosition && positions[justifyPosition],
];
