import type { ComponentType, ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import type { ValueOf } from '../../../foundation/stringEnum';
import { fixedColors } from '../../../foundation/theme/colors';
import { Text } from '../../../platform/Text';
import { gapOf, unitOf } from '../../metrics';
import { ButtonType, type KitTheme, useKitTheme, Viewport } from '../../theme';
import { getTextColor, withVisibleFocus } from './utils';

interface Props extends Omit<ViewProps, 'children'> {
  text?: string;
  type?: ValueOf<typeof ButtonType>;
  focused?: boolean;
  beforeElement?: ReactNode;
  afterElement?: ReactNode;
  fontSizeMultiplier?: number;
  /** Component that is rendered around the button. It receives the props of a view. */
  navigationWrapper?: ComponentType<ViewProps & { children: ReactNode }> | typeof View;
}

const { WHITE_COLOR } = fixedColors;

/**
 * Colours of each type of button, in this order: background without the focus, background with the
 * focus, border. Without a third colour, the border has the colour of the background.
 */
const fills = {
  [ButtonType.PRIMARY]: ({ colors }: KitTheme) => [colors.primary, WHITE_COLOR],
  [ButtonType.SECONDARY]: () => ['transparent', WHITE_COLOR, WHITE_COLOR],
  [ButtonType.TERTIARY]: ({ colors }: KitTheme) => [colors.tertiaryCta, colors.tertiaryCtaFocused],
};

function stylesOf(kitTheme: KitTheme, type: ValueOf<typeof ButtonType>, focused: boolean) {
  const theme = withVisibleFocus(kitTheme);
  const [atRest, withFocus, border] = fills[type](theme);
  const backgroundColor = focused ? withFocus : atRest;
  const unit = unitOf(theme);
  const isOnTv = theme.viewport === Viewport.TV;
  const borderWidth = focused ? 2 : 1;
  return {
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      height: theme[`${type}CtaHeight`],
      minWidth: type === ButtonType.TERTIARY ? 0 : 180 * unit,
      // Reduce the padding by the width of the border, so that the button keeps its size when the
      // border grows.
      paddingHorizontal: 20 * unit + 2 - borderWidth,
      borderRadius: focused ? 6 : 4,
      borderWidth,
      borderColor: border ?? backgroundColor,
      backgroundColor,
      ...(isOnTv ? { marginEnd: gapOf(theme) } : { gap: 10 }),
    },
    text: {
      flexShrink: 1,
      marginHorizontal: isOnTv ? gapOf(theme) : 0,
      color: getTextColor(theme, type, focused),
      fontFamily: theme.fonts.secondaryName,
      textAlign: 'center',
    },
  } as const;
}

/** The look of a button. The caller handles the focus and passes it as `focused`. */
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
  const theme = useKitTheme();
  const styles = stylesOf(theme, type, focused);
  const fontSize = fontSizeMultiplier * theme[`${type}CtaFontSize`];
  return (
    <Wrapper testID={testID} {...others}>
      <View testID={testID && `${testID}_container`} style={styles.box}>
        {beforeElement}
        <Text
          numberOfLines={1}
          testID={testID && `${testID}_text`}
          style={[styles.text, { fontSize }]}
        >
          {text}
        </Text>
        {afterElement}
      </View>
    </Wrapper>
  );
}
