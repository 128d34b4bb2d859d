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
  /** The text of the button, already translated. It has priority over `label`. */
  text?: string;
  /** Label key of the button's text. */
  label?: string;
  textSuffix?: string;
}

export interface BaseButtonProps extends Label {
  toUpperCase?: boolean;
  /** Maximum number of lines of the text, unlimited by default. The value 0 means two lines. */
  numberOfLines?: number;
  textStyle?: StyleProp<TextStyle>;
  backgroundColor?: BackgroundColor;
  /** Whether the button keeps its background colour while it has the focus. */
  hasFill?: boolean;
  size?: keyof typeof sizes;
  justifyPosition?: keyof typeof positions;
  style?: StyleProp<ViewStyle>;
  viewProps?: Omit<ViewProps, 'style' | 'children'>;
  icon?: IconName;
  /**
   * Width of the icon in pixels. It only has an effect with `iconOnly` or `disableZoom`. Otherwise the
   * icon is as large as the text.
   */
  iconWidth?: number;
  iconHeight?: number;
  iconStyle?: StyleProp<ViewStyle>;
  /** Whether the button displays only its icon. Screen readers still read its text. */
  iconOnly?: boolean;
  /** If true, there is no space between the icon and the text. */
  defaultButtonStyles?: boolean;
  /**
   * Whether the icon of a transparent button has the same colour as the text. Otherwise, the icon is
   * white until the button gets the focus.
   */
  primaryIconBackground?: boolean;
  /** Colour of the icon and the text while the button has the focus. */
  iconFocusedColor?: string;
  iconDisabledColor?: string;
  focused?: boolean;
  isActive?: boolean;
  disabled?: boolean;
  disableZoom?: boolean;
  /** Whether a spinner is displayed in place of the button. */
  loading?: boolean;
  /** Text that is displayed below the button while it has the focus. */
  tooltipText?: string;
  /** Whether the children are rendered after the text. By default, they come before the icon. */
  invertOrder?: boolean;
  children?: ReactNode;
  testID?: string;
}

/** Returns `text` or the translated `label`, followed by `textSuffix`. */
export function useButtonLabel({ text, label, textSuffix }: Label): string {
  const { translate } = useTranslate();
  const buttonText = text || (label ? translate(label) : '');
  return textSuffix ? `${buttonText} ${textSuffix}` : buttonText;
}

/**
 * Returns the colour of a button's icon and text. If the props don't set a colour for the current
 * state, returns one that is legible on the background.
 */
function getForegroundColor(props: BaseButtonProps, background?: string) {
  const { WHITE_COLOR, BLACK_COLOR, DARK_GREY_COLOR, GREY_COLOR } = getTheme();
  const { iconFocusedColor, iconDisabledColor, focused, disabled } = props;
  if (disabled) return iconDisabledColor ?? $legible(background, DARK_GREY_COLOR, GREY_COLOR);
  if (focused) return iconFocusedColor ?? $legible(background, BLACK_COLOR, WHITE_COLOR);
  return $legible(background, WHITE_COLOR, BLACK_COLOR);
}

const transparentColors = new Set<BackgroundColor | undefined>([
  BackgroundColor.TRANSPARENT,
  BackgroundColor.TRANSLUCENT,
]);

/** A button without text and background. It is dimmed while it is inactive. */
function IconOnlyButton(props: BaseButtonProps) {
  const { icon, iconWidth, iconHeight, iconStyle, focused, isActive, testID, viewProps } = props;
  const configs = [
    getFadeInConfig({ toValue: isActive ? 1 : Styles.BUTTON_DISABLED_OPACITY }),
    getScaleConfig({ toValue: focused ? 1 : 0 }),
  ];
  return (
    <Animation
      configs={configs}
      style={[getFrameStyles(props), styles.bare, props.style]}
      testID={testID}
      {...viewProps}
    >
      {icon && (
        <Icon
          name={icon}
          width={iconWidth}
          height={iconHeight}
          fill={getForegroundColor(props)}
          style={iconStyle}
        />
      )}
    </Animation>
  );
}

function StandardButton(props: BaseButtonProps) {
  const { backgroundColor, hasFill, focused, isActive, disableZoom, size } = props;
  const { icon, iconOnly, invertOrder, children, numberOfLines, tooltipText } = props;
  const buttonText = useButtonLabel(props);
  const colors = useMemo(() => buttonColors(backgroundColor), [backgroundColor]);
  const background = colors[isActive && !hasFill ? 1 : 0];
  const { WHITE_COLOR, TEXT_TRANSFORM } = getTheme();
  const color = getForegroundColor(props, background);
  const fontSize = size === 'small' ? Styles.FONT_SIZE_SMALLER : Styles.FONT_SIZE;
  const isIconWhite =
    transparentColors.has(backgroundColor) && !isActive && !props.primaryIconBackground;
  return (
    <Animation
      configs={[getScaleConfig({ toValue: focused && !disableZoom ? 1 : 0 })]}
      style={[
        getFrameStyles(props),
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
      {!iconOnly && buttonText !== '' && (
        <Text
          numberOfLines={numberOfLines === 0 ? 2 : numberOfLines}
          style={[
            styles.label,
            { color, fontSize, textTransform: TEXT_TRANSFORM },
            props.textStyle,
          ]}
        >
          {props.toUpperCase ? buttonText.toUpperCase() : buttonText}
        </Text>
      )}
      {invertOrder && children}
      {tooltipText && <Tooltip text={tooltipText} isFocused={focused} />}
      {props.loading && <Loader containerStyle={styles.shown} />}
    </Animation>
  );
}

/**
 * The look of a button, without focus handling. Use `Button` for a button that the viewer can focus and
 * press.
 */
export const BaseButton = memo(function BaseButton(props: BaseButtonProps) {
  return props.iconOnly && !props.disableZoom ? (
    <IconOnlyButton {...props} />
  ) : (
    <StandardButton {...props} />
  );
});

const sizes = StyleSheet.create({
  medium: {},
  small: { minWidth: 0.6 * Styles.BUTTON_WIDTH, height: 0.8 * Styles.BUTTON_HEIGHT },
  smaller: { minWidth: 0.3 * Styles.BUTTON_WIDTH, height: 0.6 * Styles.BUTTON_HEIGHT },
  '1/3': { width: Styles.DEVICE_WIDTH / 3 },
  // Make the button as wide as the focusable element around it.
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
  // While a button is loading, hide it but keep its space, so that nothing around it moves. Only the
  // spinner inside stays visible.
  hidden: { visibility: 'hidden' } as ViewStyle,
  shown: { visibility: 'visible' } as ViewStyle,
  bare: { borderColor: fixedColors.WHITE_COLOR },
  icon: { marginEnd: Styles.GUTTER_SMALL },
  label: { textAlign: 'center' },
});

const getFrameStyles = ({ size = 'medium', justifyPosition }: BaseButtonProps) => [
  styles.frame,
  sizes[size],
  justifyPosition && positions[justifyPosition],
];
