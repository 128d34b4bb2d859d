import { processColor } from 'react-native';

/** The colours that are the same for every realm. */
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

/** The toolkit reads every way to write a colour, and takes an alpha above 1 as opaque. */
function channelsOf(color: string): Channels | undefined {
  const value = processColor(color);
  if (typeof value !== 'number') return undefined;
  const byte = (position: number) => (value >>> position) & 255;
  return { red: byte(16), green: byte(8), blue: byte(0), alpha: byte(24) / 255 };
}

/** The colour with its opacity less by this share: 0 leaves it as it is, 1 makes it transparent. */
export function $fade(color: string, ratio: number): string {
  const channels = channelsOf(color);
  if (!channels) return color;
  const { red, green, blue, alpha } = channels;
  return `rgba(${red}, ${green}, ${blue}, ${Number((alpha * (1 - ratio)).toFixed(2))})`;
}

export const brightnessOf = ({ red, green, blue }: Omit<Channels, 'alpha'>) =>
  (red * 299 + green * 587 + blue * 114) / 1000;

/** Whether light text reads well on the colour. One that nobody can read shows as black. */
export function $isDark(color: string): boolean {
  const channels = channelsOf(color);
  return !channels || brightnessOf(channels) < 128;
}

/** The difference in brightness, up to 255, below which a text is lost on what lies behind it. */
const LEGIBLE = 60;

/** The first of the colours that a text can have there. Behind what is transparent it is dark. */
export function $legible(background: string | undefined, ...colors: string[]): string {
  const brightness = (color = '') => {
    const channels = channelsOf(color);
    return channels ? brightnessOf(channels) * channels.alpha : 0;
  };
  const behind = brightness(background);
  const found = colors.find((color) => Math.abs(brightness(color) - behind) >= LEGIBLE);
  return found ?? colors[0] ?? '';
}
