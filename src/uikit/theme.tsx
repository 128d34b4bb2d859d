import { createContext, type ReactNode, useContext } from 'react';
import type { ValueOf } from '../foundation/stringEnum';

export const ButtonType = {
  PRIMARY: 'primary',
  SECONDARY: 'secondary',
  TERTIARY: 'tertiary',
} as const;

export const Viewport = {
  DESKTOP: 'desktop',
  TV: 'tv',
  TABLET: 'tablet',
  MOBILE: 'mobile',
} as const;

export const BackgroundTypes = {
  GRADIENT_PRIMARY_COLOR: 'gradient_primary_color',
  KEY_ART: 'key_art',
  SOLID_BACKGROUND_COLOR: 'solid_background_color',
} as const;

/**
 * Where a gradient starts and ends, as fractions of the hero's size. Themes have a third value, which
 * has no effect.
 */
type GradientStops = [number, number, number];

/** Colours, fonts and sizes for pages that the service describes. */
export interface KitTheme {
  viewport: ValueOf<typeof Viewport>;
  colors: {
    primary: string;
    secondary: string;
    tertiary: string;
    background: string;
    splashBackground: string;
    epg: string;
    tertiaryCta: string;
    tertiaryCtaFocused: string;
  };
  fonts: {
    primaryName: string;
    secondaryName: string;
    secondaryBoldName: string;
    tertiaryName: string;
    primaryUrl: string;
    secondaryUrl: string;
    secondaryBoldUrl: string;
    tertiaryUrl: string;
  };
  images: Record<string, string>;
  positions: Record<string, string>;
  gutter: number;
  gap: number;
  primaryHeadingFontSize: number;
  primaryCtaFontSize: number;
  primaryCtaHeight: number;
  secondaryCtaFontSize: number;
  secondaryCtaHeight: number;
  tertiaryCtaFontSize: number;
  tertiaryCtaHeight: number;
  paragraphFontSize: number;
  cardHeadingFontSize: number;
  cardParagraphFontSize: number;
  heroGradientContent: GradientStops;
  heroGradientHeader: GradientStops;
  gradientLargeSize: GradientStops;
  progressBarWidth?: number;
  maxContentWidth?: number;
  /**
   * Minimum height of the hero on televisions, in pixels. It keeps the row of cards below the hero at
   * the bottom of the screen.
   */
  heroMinHeight?: number;
  backgroundBlurAmount?: number;
  backgroundType?: ValueOf<typeof BackgroundTypes>;
  /** Height of the bar at the top of the screen on tablets and phones. */
  topBarHeight?: number;
}

const KitThemeContext = createContext<KitTheme | null>(null);

/** Provides the theme to the components of pages that the service describes. */
export const ThemeProvider = ({ theme, children }: { theme: KitTheme; children: ReactNode }) => (
  <KitThemeContext value={theme}>{children}</KitThemeContext>
);

export function useKitTheme(): KitTheme {
  const theme = useContext(KitThemeContext);
  if (!theme) throw new Error('useKitTheme needs a ThemeProvider around the component');
  return theme;
}
