import type { ComponentType, ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import type { ValueOf } from '../../../foundation/sameNames';
import { fixedColors } from '../../../foundation/theme/colors';
import { Text } from '../../../platform/Text';
import { unitOf } from '../../metrics';
import { ButtonType, type KitTheme, useKitTheme, Viewport } from '../../theme';
import { getTextColor } from './utils';

/** What the button does not know itself goes to the wrapper around it. */
interface Props extends Omit<ViewProps, 'children'> {
  text?: string;
  type?: ValueOf<typeof ButtonType>;
  focused?: boolean;
  beforeElement?: ReactNode;
  afterElement?: ReactNode;
  fontSizeMultiplier?: number;
  navigationWrapper?: ComponentType<ViewProps & { children: ReactNode }> | typeof View;
}

const { WHITE_COLOR } = fixedColors;
const MIN_WIDTH = 180;

const looks = {
  [ButtonType.PRIMARY]: ({ colors, primaryCtaHeight, primaryCtaFontSize }: KitTheme) => ({
    fill: colors.primary,
    focusedFill: WHITE_COLOR,
    height: primaryCtaHeight,
    fontSize: primaryCtaFontSize,
    minWidth: MIN_WIDTH,
  }),
  [ButtonType.SECONDARY]: ({ secondaryCtaHeight, secondaryCtaFontSize }: KitTheme) => ({
    fill: 'transparent',
    focusedFill: WHITE_COLOR,
    border: WHITE_COLOR,
    height: secondaryCtaHeight,
    fontSize: secondaryCtaFontSize,
    minWidth: MIN_WIDTH,
  }),
  [ButtonType.TERTIARY]: ({ colors, tertiaryCtaHeight, tertiaryCtaFontSize }: KitTheme) => ({
    fill: colors.tertiaryCta,
    focusedFill: colors.tertiaryCtaFocused,
    height: tertiaryCtaHeight,
    fontSize: tertiaryCtaFontSize,
    minWidth: 0,
  }),
};

function stylesOf(theme: KitTheme, type: ValueOf<typeof ButtonType>, focused: boolean) {
  const { fill, focusedFill, border, height, fontSize, minWidth } = {
    border: undefined,
    ...looks[type](theme),
  };
  const unit = unitOf(theme);
  const isOnTv = theme.viewport === Viewport.TV;
  const backgroundColor = focused ? focusedFill : fill;
  const borderWidth = focused ? 2 : 1;
  return {
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      height,
      minWidth: minWidth * unit,
      // What stands beside the button stays in its place when the border grows.
      paddingHorizontal: 20 * unit + 2 - borderWidth,
      borderRadius: focused ? 6 : 4,
      borderWidth,
      borderColor: border ?? backgroundColor,
      backgroundColor,
      ...(isOnTv ? { marginEnd: theme.gap } : { gap: 10 }),
    },
    text: {
      flexShrink: 1,
      marginHorizontal: isOnTv ? theme.gap : 0,
      color: getTextColor(theme, type, focused),
      fontFamily: theme.fonts.secondaryName,
      fontSize,
      textAlign: 'center',
    },
  } as const;
}

/** The look of a button; who draws it says whether it has the focus. */
export function Button({
  text,
  type = ButtonType.PRIMARY,
  focused = false,
  beforeElement,
  afterElement,
  fontSizeMultiplier = 1,
  testID,
  navigationWrapper: Wrapper = View,
  ...others
}: Props) {
  const styles = stylesOf(useKitTheme(), type, focused);
  return (
    <Wrapper testID={testID} {...others}>
      <View testID={testID && `${testID}_container`} style={styles.box}>
        {beforeElement}
        <Text
          numberOfLines={1}
          testID={testID && `${testID}_text`}
          style={[styles.text, { fontSize: fontSizeMultiplier * styles.text.fontSize }]}
        >
          {text}
        </Text>
        {afterElement}
      </View>
    </Wrapper>
  );
}
