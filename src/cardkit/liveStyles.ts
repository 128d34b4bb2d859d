import type { ViewStyle } from 'react-native';
import { $isDark } from '../foundation/theme/colors';
import { Styles } from './metrics';

/** The colours of the texts of a live card. */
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
  /** Of what has passed of the programme. */
  barColor?: string;
  backgroundColor?: string;
  /** Multiplies the size of every text. */
  fontSizeMultiplier?: number;
}

/** In the place of a picture that is missing. */
export const PLACEHOLDER_COLOR = 'rgba(255, 255, 255, 0.1)';

export const REGULAR = { fontFamily: 'Roboto-Regular' };
export const BOLD = { fontFamily: 'Roboto-Bold' };

const { em } = Styles;

/** The whole length of a programme. */
export const track = {
  flexDirection: 'row',
  minHeight: em(0.4),
  borderRadius: em(0.2),
  overflow: 'hidden',
  backgroundColor: 'rgba(255, 255, 255, 0.25)',
} satisfies ViewStyle;

/** The colour of a text that lies on the bar. */
export const getLegibleColor = (barColor = '') => ($isDark(barColor) ? '#FFFFFF' : '#000000');
