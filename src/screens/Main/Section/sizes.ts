import { Dimensions } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';

const { width, height } = Dimensions.get('window');
/** A length on a screen of 1920 by 1080, on this one. */
export const px = (length: number) => length * Math.min(width / 1920, height / 1080);

/** From the top of a row to its cards. */
export const CARD_TOP = px(56);
export const CARD_WIDTH = px(400);
export const CARD_HEIGHT = px(225);
export const CARD_STEP = px(428);
export const ROW_STEP = px(372);
export const SIDE = px(44);
/** Where the row with the focus begins. */
export const ROWS_TOP = px(560);
export const SCREEN = { width: width - Styles.SIDEBAR_COLLAPSED, height };
