import type { ViewStyle } from 'react-native';
import { $isDark } from '../foundation/theme/colors';
import { Styles } from './metrics';

/** Default text colours of cards for live channels. */
export const DefaultStyles = {
  HEADER_COLOR: '#FFFFFF',
  TITLE_COLOR: '#FFFFFF',
  DESC_LABEL_COLOR: '#FFFFFF',
  DESC_COLOR: '#D6D6D6',
  TIME_COLOR: '#D6D6D6',
};

export interface LiveLook {
  headerColor?: string;
  titleColor?: string;
  descColor?: string;
  timeColor?: string;
  /** Colour of the filled part of the progress bar. */
  barColor?: string;
  backgroundColor?: string;
  fontSizeMultiplier?: number;
}

/** Background colour where a card has no image. */
export const PLACEHOLDER_COLOR = 'rgba(255, 255, 255, 0.1)';

export const REGULAR = { fontFamily: 'Roboto-Regular' };
export const BOLD = { fontFamily: 'Roboto-Bold' };

const { em } = Styles;

/** Background of a progress bar, over its full length. */
export const track = {
  flexDirection: 'row',
  minHeight: em(0.4),
  borderRadius: em(0.2),
  overflow: 'hidden',
  backgroundColor: 'rgba(255, 255, 255, 0.25)',
} satisfies ViewStyle;

/** Returns a text colour that is legible on the filled part of the progress bar. */
export const getLegibleColor = (barColor = '') => ($isDark(barColor) ? '#FFFFFF' : '#000000');
