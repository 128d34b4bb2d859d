import { processColor } from 'react-native';

/** The colours that are the same for all tenants. */
export const fixedColors = {
  TERTIARY_COLOR: '#181818',
  TITLE_COLOR: '#F4F4F4',
  TEXT_COLOR: '#BDBDBD',
  WHITE_COLOR: '#FFFFFF',
  BLACK_COLOR: '#000000',
  GREY_COLOR: 'rgba(155,155,155,60)',
  DARK_GREY_COLOR: '#333333',
  LIGHT_GREY_COLOR: '#f1f1f1',
  NERO_COLOR: 'rgba(27, 27, 27, 100)',
  BLACK_TRANSLUCENT_LIGHTER: 'rgba(0,0,0,0.2)',
  OVERLAY_BACKGROUND_COLOR_LIGHT: 'rgba(0, 0, 0, 0.4)',
  BLACK_TRANSLUCENT: 'rgba(0, 0, 0, 0.5)',
  BLACK_TRANSLUCENT_DARK: 'rgba(0, 0, 0, 0.6)',
  OVERLAY_BACKGROUND_COLOR: 'rgba(0, 0, 0, 0.9)',
  WHITE_TRANSLUCENT: 'rgba(255, 255, 255, 0.2)',
  ERROR_COLOR: '#FF0D0E',
  INFORMATION_COLOR: '#cc7b19',
  TAB_NAV_COLOR: '#181818',
  RED_CORNER_COLOR: '#B3122B',
  BLUE_CORNER_COLOR: '#1746B8',
  HIDDEN: '#00000000',
};

interface Channels {
  red: number;
  green: number;
  blue: number;
  alpha: number;
}

/**
 * Returns the red, green, blue and alpha values of a colour in any notation that React Native supports.
 * Colours with an alpha value above 1, such as `rgba(0, 0, 0, 100)`, count as opaque.
 */
function channelsOf(color: string): Channels | undefined {
  const value = processColor(color);
  if (typeof value !== 'number') return undefined;
  const byte = (position: number) => (value >>> position) & 255;
  return { red: byte(16), green: byte(8), blue: byte(0), alpha: byte(24) / 255 };
}

/**
 * Reduces the opacity of a colour. With a ratio of 0, the colour stays the same, and with 1, it becomes
 * transparent.
 */
export function $fade(color: string, ratio: number): string {
  const channels = channelsOf(color);
  if (!channels) return color;
  const { red, green, blue, alpha } = channels;
  return `rgba(${red}, ${green}, ${blue}, ${Number((alpha * (1 - ratio)).toFixed(2))})`;
}

export const brightnessOf = ({ red, green, blue }: Omit<Channels, 'alpha'>) =>
  (red * 299 + green * 587 + blue * 114) / 1000;

/** Whether light text is legible on this colour. An invalid colour counts as black. */
export function $isDark(color: string): boolean {
  const channels = channelsOf(color);
  return !channels || brightnessOf(channels) < 128;
}

/** Minimum difference in brightness between a text and its background, on a scale up to 255. */
const MIN_BRIGHTNESS_DIFFERENCE = 60;

/**
 * Returns the first of the colours in which text is legible on the background. A transparent background
 * counts as dark. If no colour is legible, returns the first one.
 */
export function $legible(background: string | undefined, ...colors: string[]): string {
  const brightness = (color = '') => {
    const channels = channelsOf(color);
    return channels ? brightnessOf(channels) * channels.alpha : 0;
  };
  const behind = brightness(background);
  const found = colors.find(
    (color) => Math.abs(brightness(color) - behind) >= MIN_BRIGHTNESS_DIFFERENCE,
  );
  return found ?? colors[0] ?? '';
}

/** Whether a colour looks almost like white. Light but clearly tinted colours, such as yellow, don't. */
export function $isAlmostWhite(color: string): boolean {
  const channels = channelsOf(color);
  if (!channels) return false;
  const { red, green, blue } = channels;
  return 255 - Math.min(red, green, blue) < MIN_BRIGHTNESS_DIFFERENCE;
}

/**
 * Returns a tenant's colour for controls that turn white when they get the focus. White is replaced with
 * grey, because the focus would be invisible.
 */
export const $besideWhite = (color: string): string =>
  $isAlmostWhite(color) ? fixedColors.DARK_GREY_COLOR : color;
