import { cloneElement, memo } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { Gradient } from '../../../platform/Gradient';
import type { BuiltElement } from '../../attributes';
import { BackgroundTypes, type KitTheme, useKitTheme, Viewport } from '../../theme';

const { GRADIENT_PRIMARY_COLOR, KEY_ART, SOLID_BACKGROUND_COLOR } = BackgroundTypes;
const { DEVICE_WIDTH, DEVICE_HEIGHT } = Styles;

const size = {
  width: Math.max(DEVICE_WIDTH, DEVICE_HEIGHT),
  height: Math.min(DEVICE_WIDTH, DEVICE_HEIGHT),
};

/** Returns the props of a gradient that begins at one edge of the hero and fades out towards `to`. */
function createFade(
  [from, until]: KitTheme['gradientLargeSize'],
  to: 'end' | 'start' | 'bottom' | 'top',
) {
  const length = `${100 * until}%` as const;
  const across = { top: 0, width: length, height: '100%' } as const;
  const down = { insetInlineStart: 0, width: '100%', height: length } as const;
  const places = {
    end: { ...across, insetInlineStart: 0 },
    start: { ...across, insetInlineEnd: 0 },
    bottom: { ...down, top: 0 },
    top: { ...down, bottom: 0 },
  };
  return {
    to,
    delay: `${(100 * from) / until}%`,
    style: { position: 'absolute', ...places[to] },
  } as const;
}

function getFades(theme: KitTheme, isWide: boolean) {
  const { backgroundType, gradientLargeSize, heroGradientHeader, heroGradientContent } = theme;
  if (backgroundType === SOLID_BACKGROUND_COLOR) return [];
  return [
    isWide && createFade(gradientLargeSize, 'end'),
    isWide && backgroundType === GRADIENT_PRIMARY_COLOR && createFade(gradientLargeSize, 'start'),
    createFade(heroGradientHeader, 'bottom'),
    createFade(heroGradientContent, 'top'),
  ];
}

/**
 * The background of a hero, as large as the screen. It is a blurred image or a colour, depending on the
 * theme.
 */
export const HeroBackground = memo(function HeroBackground({ image }: { image: BuiltElement }) {
  const theme = useKitTheme();
  const { viewport, gutter, colors, backgroundBlurAmount, backgroundType = KEY_ART } = theme;
  const isWide = viewport === Viewport.TV || viewport === Viewport.DESKTOP;
  const fill = backgroundType === GRADIENT_PRIMARY_COLOR ? colors.primary : colors.background;
  const look = { blur: backgroundBlurAmount || 30, dimensionsMultiplier: isWide ? 0.25 : 1 };
  return (
    <View style={[styles.behind, size, { marginHorizontal: -gutter }]}>
      <View style={[styles.art, { opacity: isWide ? 0.3 : 0.8 }]}>
        {backgroundType === KEY_ART ? (
          cloneElement(image, look)
        ) : (
          <View style={[styles.art, { backgroundColor: fill }]} />
        )}
      </View>
      {getFades(theme, isWide).map(
        (layer) =>
          layer && (
            <Gradient key={layer.to} {...layer} colors={[colors.background, 'transparent']} />
          ),
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  behind: {
    position: 'absolute',
    top: 0,
    insetInlineStart: 0,
    // Use a separate layer, so that the browser doesn't blur the image again when a button in front of
    // it changes.
    willChange: 'transform',
  } as ViewStyle,
  art: { height: '100%', overflow: 'hidden' },
});
